using System.Collections;
using Engine;

namespace EventHandler;

/// <summary>
/// An action of an event handler. It starts in a drawn frame, so changes of the fight have to wait for the next
/// simulated step.
/// </summary>
public abstract class BaseAction : Component
{
    public int group;

    public abstract void Execute(EventHandlerHandler handler);

    /// <summary>Calls a function now, or after some seconds of game time.</summary>
    protected void After(float seconds, Action work)
    {
        if (seconds > 0f)
            StartRoutine(Wait(seconds, work));
        else
            work();
    }

    private static IEnumerator Wait(float seconds, Action work)
    {
        yield return Engine.Wait.Seconds(seconds);
        work();
    }
}
