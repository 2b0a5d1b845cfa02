using System.Collections;
using Engine;

namespace EventHandler;

/// <summary>
/// What an event handler does. That begins in a drawn frame: whatever changes the fight has to wait for the next simulated step.
/// </summary>
public abstract class BaseAction : Component
{
    public int group;

    public abstract void Execute(EventHandlerHandler handler);

    /// <summary>Does something now, or after so many seconds of the game's time.</summary>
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
