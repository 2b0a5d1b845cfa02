using System.Collections;
using Engine;

namespace EventHandler;

/// <summary>The usual handler: it counts how often it acts, and may leave that to chance or wait before.</summary>
public class EventHandlerHandlerEx : EventHandlerHandler
{
    private bool isFinished;

    /// <summary>How often it still acts; 0 for any number.</summary>
    public int repeatTimes = 1;

    /// <summary>The chance of acting when a condition holds, which counts all the same; 0 for always.</summary>
    public float probability;

    /// <summary>Seconds of the game's time from the condition to the actions.</summary>
    public float actionDelay;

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

    /// <summary>Runs the actions one after the other, as a routine.</summary>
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

    /// <summary>Frames are drawn at a pace of their own on each machine, so the simulation's chance stays untouched.</summary>
    private bool IsLucky() => probability <= 0f || PictureChance.Range(0, 10000) / 10000f < probability;
}
