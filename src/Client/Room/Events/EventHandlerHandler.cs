using Engine;

namespace EventHandler;

/// <summary>Does something when one of its conditions holds.</summary>
public abstract class EventHandlerHandler : Component
{
    /// <summary>A handler that is off does nothing.</summary>
    public bool isEnabled = true;

    /// <summary>The game hears it each time that the actions have run.</summary>
    public string name = "";
    public BaseCondition?[] condtions = [];
    public BaseAction?[] actions = [];

    public abstract void Init(EventHandlerManager manager);

    /// <summary>True when a condition held.</summary>
    public abstract bool HandleUpdate(EventHandlerManager manager);

    public virtual void InitEventHandler(EventHandlerManager manager)
    {
        InitConditions();
        Init(manager);
    }

    public void InitConditions()
    {
        foreach (BaseCondition? condition in condtions)
            condition.OrNone()?.HandleInit();
    }
}
