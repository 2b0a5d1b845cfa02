using Lua;

// What the server makes appear.
public partial class Room
{
    public void RequestRoomCommand(RoomCommandHandler handler) { }

    public void OnReceiveRoomCommand(TableHandle cmdData) { }

    public RoomCommandHandler? FindRoomCommandHandler(string handlerID) =>
        Array.Find(Configuration.roomCommandHandlers, handler => handler.handlerID == handlerID);
}
