/*
 * Sends a handler's request for a command to the server and brings the answer back to the same
 * handler. The handlerID links the two: it goes out with the request, and the answer's handlerID
 * selects the handler from the stage configuration.
 */
using Engine;
using Lua;

// Commands of the server, which spawn monsters and objects.
public partial class Room
{
    private const string CommandRoute = "room.roomHandler.requestRoomCommand";

    private RoomCommandImplementerManager commands = null!;

    /// <summary>Requests a command. Scripts pass on the answer to <see cref="OnReceiveRoomCommand"/>.</summary>
    public void RequestRoomCommand(RoomCommandHandler handler) =>
        Guard.Tell(
            LuaFunctionHelper.Need(LuaFunctionHelper.StrictlyMonitorNetRequest),
            handler,
            static (request, handler) => request(CommandRoute, handler.handlerID, handler.commandID)
        );

    /// <summary>
    /// An answer whose handlerID matches no configured handler is dropped with a warning.
    /// </summary>
    public void OnReceiveRoomCommand(TableHandle cmdData)
    {
        string handlerID = cmdData.GetStringLoosely("handlerID");
        if (FindRoomCommandHandler(handlerID) is { } handler)
            handler.OnReceiveRoomCommandData(cmdData);
        else
            Log.Warning($"Cannot find room command handler with handlerID: {handlerID}");
    }

    /// <summary>
    /// Gives the first match in configuration order, so a second handler with the same ID would not
    /// be reached.
    /// </summary>
    public RoomCommandHandler? FindRoomCommandHandler(string handlerID) =>
        Array.Find(Configuration.roomCommandHandlers, handler => handler.handlerID == handlerID);
}
