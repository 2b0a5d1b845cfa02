using Engine;

namespace EventHandler;

/// <summary>
/// Runs the event handlers of a scene in each drawn frame, the last one first. They are for what players see and hear;
/// the course of a battle is written with <see cref="RoomBehavior"/>.
/// </summary>
public partial class EventHandlerManager : Component
{
    public EventHandlerHandler?[] eventHandlers = [];

    protected override void OnStart() => ForEach(static (handler, manager) => handler.InitEventHandler(manager));

    protected override void OnFrame() => ForEach(static (handler, manager) => handler.HandleUpdate(manager));

    private void ForEach(Action<EventHandlerHandler, EventHandlerManager> call)
    {
        EventHandlerHandler?[] handlers = eventHandlers;
        for (int i = handlers.Length - 1; i >= 0; i--)
        {
            if (handlers[i] is { IsDestroyed: false } handler)
                Guard.Run(handler, this, call);
        }
    }
}
