namespace Engine;

/// <summary>Makes the starting and per-frame calls of all running components.</summary>
internal sealed class FrameCalls
{
    private readonly FrameList fixedStep = new(FramePhases.FixedStep, static component => component.OnPhysicsStep());
    private readonly FrameList frame = new(FramePhases.Frame, static component => component.OnFrame());
    private readonly FrameList lateFrame = new(FramePhases.LateFrame, static component => component.OnLateFrame());
    private readonly Queue<Component> starting = new();

    public void Add(Component component)
    {
        FrameNeeds needs = FrameNeeds.Of(component.GetType());
        if ((needs.Phases & FramePhases.FixedStep) != 0)
            fixedStep.Add(component, needs.Order);
        if ((needs.Phases & FramePhases.Frame) != 0)
            frame.Add(component, needs.Order);
        if ((needs.Phases & FramePhases.LateFrame) != 0)
            lateFrame.Add(component, needs.Order);
        if ((needs.Phases & FramePhases.Start) == 0)
            component.WasStarted = true;
        else if (!component.WasStarted)
            starting.Enqueue(component);
    }

    /// <summary>Calls OnStart on components that began to run, including those that these calls create.</summary>
    public void RunStarts()
    {
        while (starting.TryPeek(out Component? next))
        {
            if (PooledObject.OwnerOf(next) is { } pooled)
                pooled.KeepChanges(() => RunStartsOf(pooled));
            else
                RunStartsOf(null);
        }
    }

    /// <summary>Goes on to the first component of another pooled object, so that the order stays.</summary>
    private void RunStartsOf(PooledObject? pooled)
    {
        while (starting.TryPeek(out Component? component) && PooledObject.OwnerOf(component) == pooled)
        {
            starting.Dequeue();
            if (component.WasStarted || !component.IsRunning || component.IsDestroyed)
                continue;
            component.WasStarted = true;
            Guard.Run(component, static starter => starter.OnStart());
        }
    }

    public void RunFixedStep()
    {
        RunStarts();
        fixedStep.Run();
    }

    /// <summary>Calls <see cref="Component.OnFrame"/> on all components, and runs posted work among them.</summary>
    public void RunFrame(PostedWork posted)
    {
        RunStarts();
        frame.BeginPass();
        frame.RunBefore(FrameOrder.PostedWork);
        posted.Drain();
        frame.RunBefore(int.MaxValue);
    }

    public void RunLateFrame()
    {
        RunStarts();
        lateFrame.Run();
    }
}
