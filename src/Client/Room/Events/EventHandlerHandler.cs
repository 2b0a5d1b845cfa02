using Engine;

namespace EventHandler;

/// <summary>Does something when one of its conditions holds.</summary>
public abstract class EventHandlerHandler : Component
{
    public bool isEnabled = true;
    public string name = "";
    public BaseCondition?[] condtions = [];
    public BaseAction?[] actions = [];

    public abstract void Init(EventHandlerManager manager);

    /// <summary>True when a condition held.</summary>
    public abstract bool HandleUpdate(EventHandlerManager manager);

    public virtual void InitEventHandler(EventHandlerManager manager) => Init(manager);
}
