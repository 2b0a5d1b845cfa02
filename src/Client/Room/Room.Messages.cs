using Lua;

// Messages from players to the room.
public partial class Room
{
    private readonly CustomRoomMessage _customRoomMessage = new();

    public void OnReceiveCustomRoomMessage(TableHandle lt)
    {
        _customRoomMessage.From(lt);
        Messenger.Broadcast(MessengerEvents.ON_RECEIVE_CUSTOM_ROOM_MESSAGE, _customRoomMessage);
    }

    /// <summary>Does nothing: players can't send messages yet. Exists because scripts call it.</summary>
    public void SendCustomRoomMessage(string type, string message) { }
}
