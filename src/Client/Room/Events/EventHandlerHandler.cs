using Engine;

namespace EventHandler;

/// <summary>Executes actions when one of its conditions holds.</summary>
public abstract class EventHandlerHandler : Component
{
    /// <summary>A disabled handler does nothing.</summary>
    public bool isEnabled = true;

    /// <summary>Passed to the game each time that the actions have run.</summary>
    public string name = "";
    public BaseCondition?[] condtions = [];
    public BaseAction?[] actions = [];

    public abstract void Init(EventHandlerManager manager);

    /// <summary>Returns true if a condition held.</summary>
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
