namespace EventHandler;

// For tools that inspect or replace a scene's event handlers.
public partial class EventHandlerManager
{
    public int eventHandlerCount => eventHandlers.Length;

    public EventHandlerHandler?[] GetAllEventHandlers() => eventHandlers;

    /// <summary>Null if the index is out of range.</summary>
    public EventHandlerHandler? GetEventHandlereByIndex(int index) => eventHandlers.ElementAtOrDefault(index);

    /// <summary>Doesn't call <see cref="EventHandlerHandler.InitEventHandler"/> on the new handlers.</summary>
    public void ReplaceAllEventHandlers(EventHandlerHandler?[] newEventHandlers) => eventHandlers = newEventHandlers;
}
