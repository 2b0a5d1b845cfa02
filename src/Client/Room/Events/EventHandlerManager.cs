using Engine;

namespace EventHandler;

/// <summary>Runs the event handlers of a scene.</summary>
public class EventHandlerManager : Component
{
    public EventHandlerHandler?[] eventHandlers = [];

    public int eventHandlerCount => eventHandlers.Length;

    public EventHandlerHandler?[] GetAllEventHandlers() => eventHandlers;

    public EventHandlerHandler? GetEventHandlereByIndex(int index) => eventHandlers.ElementAtOrDefault(index);

    public void ReplaceAllEventHandlers(EventHandlerHandler?[] newEventHandlers) => eventHandlers = newEventHandlers;
}
