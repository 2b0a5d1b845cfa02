using Lua;

// Messages from players to the room.
public partial class Room
{
    private readonly CustomRoomMessage lastMessage = new();

    public void OnReceiveCustomRoomMessage(TableHandle lt)
    {
        lastMessage.From(lt);
        Messenger.Broadcast(MessengerEvents.ON_RECEIVE_CUSTOM_ROOM_MESSAGE, lastMessage);
    }

    /// <summary>Does nothing: players can't send messages yet. Exists because scripts call it.</summary>
    public void SendCustomRoomMessage(string type, string message) { }
}
