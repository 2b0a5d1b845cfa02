using System.Collections;
using Engine;

namespace EventHandler;

/// <summary>The usual event handler, with a limited number of executions, a probability and a delay.</summary>
public class EventHandlerHandlerEx : EventHandlerHandler
{
    private bool isFinished;

    /// <summary>The remaining number of executions; 0 for no limit.</summary>
    public int repeatTimes = 1;

    /// <summary>The probability of the actions, 0 for always. Executions count even without luck.</summary>
    public float probability;

    /// <summary>Seconds of game time between the condition and the actions.</summary>
    public float actionDelay;

    /// <summary>Whether the actions run in every frame in which a condition holds, without a limit.</summary>
    internal bool IsEndless => repeatTimes <= 0 && !isFinished;

    public override void Init(EventHandlerManager manager) => isFinished = false;

    public override bool HandleUpdate(EventHandlerManager manager)
    {
        if (!isEnabled)
            return false;
        bool hasHeld = false;
        foreach (BaseCondition? condition in condtions)
        {
            if (isFinished)
                break;
            if (!condition.IsAlive() || !condition.HandleEvaluate())
                continue;
            hasHeld = true;
            if (repeatTimes > 0)
                isFinished = --repeatTimes == 0;
            if (IsLucky())
                Act(condition);
        }
        return hasHeld;
    }

    public void ExecuteActions(BaseCondition condition)
    {
        condition.BeforeExcuteAction();
        foreach (BaseAction? action in actions)
        {
            if (action.IsAlive() && action.group == condition.group)
                Guard.Run(action, this, static (action, handler) => action.Execute(handler));
        }
        condition.AfterExcuteAction();
        Korvane.GameManager.Instance?.OnEventExecute(this);
    }

    /// <summary>A coroutine that runs the actions after a delay.</summary>
    public IEnumerator ExecuteActions(BaseCondition condition, float delay)
    {
        yield return Wait.Seconds(delay);
        ExecuteActions(condition);
    }

    private void Act(BaseCondition condition)
    {
        if (actionDelay > 0f)
            StartRoutine(ExecuteActions(condition, actionDelay));
        else
            ExecuteActions(condition);
    }

    /// <summary>
    /// Doesn't use the simulation's random numbers, since frames are drawn at a different rate on each client.
    /// </summary>
    private bool IsLucky() => probability <= 0f || PictureChance.Range(0, 10000) / 10000f < probability;
}
