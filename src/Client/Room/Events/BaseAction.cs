using Engine;

namespace EventHandler;

/// <summary>What an event handler does.</summary>
public abstract class BaseAction : Component
{
    public int group;

    public abstract void Execute(EventHandlerHandler handler);
}
