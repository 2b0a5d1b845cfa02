namespace Engine;

/// <summary>
/// Destroys objects in two steps. They count as missing at once; the end of their life, OnDisabled, OnDestroyed and the
/// removal from the scene follow at the end of the frame or simulated step.
/// </summary>
internal sealed class Destruction
{
    private readonly List<EngineObject> leaving = [];
    private readonly List<SceneObject> gone = [];

    // Used as a stack, since a call may destroy other objects at once.
    private readonly List<Component> ending = [];

    public void Destroy(SceneObject top)
    {
        if (top.IsDestroyed)
            return;
        Mark(top);
        leaving.Add(top);
    }

    public void Destroy(Component component)
    {
        if (component is Transform)
            throw new InvalidOperationException($"{component} can only go with its object");
        if (component.IsDestroyed)
            return;
        component.IsDestroyed = true;
        leaving.Add(component);
    }

    public void DestroyNow(SceneObject top)
    {
        Mark(top);
        Leave(top);
    }

    /// <summary>
    /// Lets all objects of a scene count as missing, so that the end of one doesn't set another going.
    /// </summary>
    public static void Mark(Scene scene)
    {
        foreach (Transform root in scene.RootTransforms)
            Mark(root.SceneObject);
    }

    /// <summary>Makes the last calls on everything destroyed, including what those calls destroy.</summary>
    public void Finish()
    {
        for (int i = 0; i < leaving.Count; i++)
        {
            if (leaving[i] is SceneObject top)
                Leave(top);
            else
                Leave((Component)leaving[i]);
        }
        leaving.Clear();
        foreach (SceneObject top in gone) // Only now, since calls on these objects may still have been running.
            top.LetGo();
        gone.Clear();
    }

    private static void Mark(SceneObject top)
    {
        top.IsDestroyed = true;
        foreach (Component component in top.Components)
            component.IsDestroyed = true;
        for (int i = 0; i < top.Transform.ChildCount; i++)
            Mark(top.Transform.GetChild(i).SceneObject);
    }

    private void Leave(SceneObject top)
    {
        EndLives(top);
        top.RefreshActive();
        FinishComponents(top);
        if (top.Transform.Parent is not { SceneObject.IsDestroyed: true }) // Else its parent removes it.
            top.Transform.LeaveParent();
        gone.Add(top);
    }

    private static void Leave(Component component)
    {
        component.EndLife(component.SceneObject.Pooled?.Pool);
        component.RefreshRunning();
        Finish(component);
        component.SceneObject.Detach(component);
    }

    private void EndLives(SceneObject top)
    {
        int first = ending.Count;
        Collect(top);
        int end = ending.Count;
        for (int i = first; i < end; i++)
            ending[i].EndLife(ending[i].SceneObject.Pooled?.Pool);
        ending.RemoveRange(first, end - first);
    }

    private void Collect(SceneObject top)
    {
        foreach (Component component in top.Components)
        {
            if (component is ISpawnListener)
                ending.Add(component);
        }
        for (int i = 0; i < top.Transform.ChildCount; i++)
            Collect(top.Transform.GetChild(i).SceneObject);
    }

    private static void FinishComponents(SceneObject top)
    {
        for (int i = 0; i < top.Components.Count; i++)
            Finish(top.Components[i]);
        for (int i = 0; i < top.Transform.ChildCount; i++)
            FinishComponents(top.Transform.GetChild(i).SceneObject);
    }

    private static void Finish(Component component)
    {
        if (component.WasFinished || !component.WasCreated)
            return;
        component.WasFinished = true;
        Guard.Run(component, static last => last.OnDestroyed());
    }
}
