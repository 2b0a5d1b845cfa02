namespace EventHandler;

// For tools that look at a scene's handlers, or bring others in their place.
public partial class EventHandlerManager
{
    public int eventHandlerCount => eventHandlers.Length;

    public EventHandlerHandler?[] GetAllEventHandlers() => eventHandlers;

    /// <summary>Null where there is none.</summary>
    public EventHandlerHandler? GetEventHandlereByIndex(int index) => eventHandlers.ElementAtOrDefault(index);

    /// <summary>The new ones begin without <see cref="EventHandlerHandler.InitEventHandler"/>.</summary>
    public void ReplaceAllEventHandlers(EventHandlerHandler?[] newEventHandlers) => eventHandlers = newEventHandlers;
}
