/*
 * Runs coroutines as stacks of iterators that are resumed from outside at three moments: in the
 * frame, at a fixed step and at the end of a frame. Starting a routine lists it and runs its first
 * part at once. Each later pass picks the routines that rest at its moment; one that is due runs
 * to its next yield, and the yielded value decides when it may go on. Stopping only sets a flag,
 * and the next pass, whatever its moment, drops stopped routines from the list.
 */
using System.Collections;

namespace Engine;

/// <summary>
/// What a routine can <c>yield return</c>: null for the next frame, one of these, a <see cref="Task"/>, a started <see cref="Routine"/> or
/// another routine's steps.
/// </summary>
public abstract record Wait
{
    /// <summary>Waits until this frame is drawn.</summary>
    public static readonly Wait EndOfFrame = new ForEndOfFrame();

    /// <summary>Waits for the next fixed step.</summary>
    public static readonly Wait FixedStep = new ForFixedStep();

    /// <summary>Scaled seconds: at time scale 0 they never pass.</summary>
    public static Wait Seconds(float seconds) => new ForSeconds(seconds);

    /// <summary>Waits until a condition holds, which is asked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new ForCondition(condition);

    internal sealed record ForEndOfFrame : Wait;

    internal sealed record ForFixedStep : Wait;

    internal sealed record ForSeconds(float Length) : Wait;

    internal sealed record ForCondition(Func<bool> Condition) : Wait;
}

/// <summary>A running coroutine, begun with <see cref="Component.StartRoutine"/>.</summary>
public sealed class Routine
{
    /// <summary>
    /// The innermost iterator is on top; those below wait for it to end.
    /// </summary>
    private readonly Stack<IEnumerator> steps = new();
    private bool wasStopped;
    private int restsInFrame = -1;
    private float wakeTime;
    private Func<bool>? condition;

    internal Routine(Component owner, IEnumerator steps, string? methodName = null)
    {
        Owner = owner;
        MethodName = methodName ?? NameOf(steps);
        this.steps.Push(steps);
    }

    /// <summary>
    /// Worked out on each call, so a routine ends with its owner even if nobody stops it.
    /// </summary>
    public bool IsRunning => !wasStopped && Owner.IsAlive();

    internal Component Owner { get; }
    internal string MethodName { get; }
    internal RoutineMoment Moment { get; private set; } = RoutineMoment.Frame;

    public void Stop() => wasStopped = true;

    internal void Resume(Clock clock)
    {
        // The frame check keeps a routine that began or slept earlier in this frame from advancing
        // twice in it. It doesn't hold for the other moments, since a fixed step or the frame's
        // end may follow in the same frame.
        if (!IsRunning || clock.Time < wakeTime || restsInFrame == clock.FrameCount && Moment == RoutineMoment.Frame)
            return;
        try
        {
            if (condition?.Invoke() == false)
                return;
            // Cleared before advancing, or the old wait would still apply after a yield that sets
            // none.
            wakeTime = 0f;
            condition = null;
            Advance(clock);
        }
        catch (Exception exception)
        {
            Stop();
            Log.Exception(exception, $"{MethodName} of {Owner}");
        }
    }

    private void Advance(Clock clock)
    {
        while (IsRunning)
        {
            // When an inner iterator ends, the outer one goes on in the same call, without losing
            // a frame.
            if (!steps.Peek().MoveNext())
            {
                steps.Pop();
                if (steps.Count > 0)
                    continue;
                Stop();
                return;
            }
            if (steps.Peek().Current is IEnumerator inner)
            {
                steps.Push(inner);
                continue;
            }
            PutToSleep(steps.Peek().Current, clock);
            return;
        }
    }

    private void PutToSleep(object? wait, Clock clock)
    {
        // The default for null and for values that the switch doesn't know: go on in the next
        // frame.
        Moment = RoutineMoment.Frame;
        restsInFrame = clock.FrameCount;
        switch (wait)
        {
            case Wait.ForSeconds seconds:
                wakeTime = clock.Time + seconds.Length;
                break;
            case Wait.ForCondition until:
                condition = until.Condition;
                break;
            case Wait.ForFixedStep:
                Moment = RoutineMoment.FixedStep;
                break;
            case Wait.ForEndOfFrame:
                Moment = RoutineMoment.EndOfFrame;
                break;
            case Routine other:
                condition = () => !other.IsRunning;
                break;
            case Task task:
                // Also true for a failed or cancelled task: the routine then goes on and doesn't
                // see the exception.
                condition = () => task.IsCompleted;
                break;
        }
    }

    // The compiler names the class behind an iterator method "<Method>d__1".
    private static string NameOf(IEnumerator steps)
    {
        string name = steps.GetType().Name;
        int end = name.IndexOf('>');
        // "<Blink>d__1" gives "Blink". Iterators of hand-written classes keep their type name.
        return name.StartsWith('<') && end > 1 ? name[1..end] : name;
    }
}

internal enum RoutineMoment
{
    Frame,
    FixedStep,
    EndOfFrame,
}

/// <summary>All running routines, resumed in the order of their start.</summary>
internal sealed class Routines(Clock clock)
{
    private readonly List<Routine> routines = [];

    public Routine Start(Component owner, IEnumerator steps) => Start(new(owner, steps));

    /// <summary>Calls a method repeatedly. In a frame longer than the interval it is called several times.</summary>
    public Routine Repeat(Component owner, Action call, float interval, float delay)
    {
        // With an interval of 0 the inner loop below would never end.
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(interval);
        Routine repeating = null!;
        // The steps use this variable, which works because an iterator's body first runs in Start,
        // after the assignment.
        repeating = new(owner, Steps(), call.Method.Name);
        return Start(repeating);

        IEnumerator Steps()
        {
            for (float left = delay; ; left -= clock.Delta)
            {
                // The remainder carries over, which keeps the average rate. With an interval of
                // 0.1 and 0.05 left, a frame of 0.25 gives -0.2, so calls follow at -0.2, -0.1 and
                // 0, leaving 0.1.
                for (; left <= 0f && repeating.IsRunning; left += interval)
                    Guard.Run(owner, call, static (_, each) => each());
                yield return null;
            }
        }
    }

    private Routine Start(Routine routine)
    {
        if (!routine.Owner.IsAlive() || !routine.Owner.SceneObject.ActiveInHierarchy)
        {
            Log.Warning($"{routine.MethodName} can't start: {routine.Owner} is not active");
            routine.Stop();
            return routine;
        }
        // Listed before its first part runs, so that a call there to stop the owner's routines
        // finds it too.
        routines.Add(routine);
        routine.Resume(clock);
        return routine;
    }

    public void Resume(RoutineMoment moment)
    {
        // Routines started during the pass are added behind this count; they have already run
        // their first part.
        int count = routines.Count;
        for (int i = 0; i < count; i++)
        {
            if (routines[i].Moment == moment)
                routines[i].Resume(clock);
        }
        routines.RemoveAll(static routine => !routine.IsRunning);
    }

    public void Stop(Component owner, string? methodName = null)
    {
        foreach (Routine routine in routines)
        {
            if (routine.Owner == owner && (methodName == null || routine.MethodName == methodName))
                routine.Stop();
        }
    }

    public void Stop(SceneObject owner)
    {
        foreach (Routine routine in routines)
        {
            if (routine.Owner.SceneObject == owner)
                routine.Stop();
        }
    }
}
