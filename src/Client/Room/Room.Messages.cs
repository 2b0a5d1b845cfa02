using Lua;

// What players tell the room.
public partial class Room
{
    private readonly CustomRoomMessage _customRoomMessage = new();

    public void OnReceiveCustomRoomMessage(TableHandle lt)
    {
        _customRoomMessage.From(lt);
        Messenger.Broadcast(MessengerEvents.ON_RECEIVE_CUSTOM_ROOM_MESSAGE, _customRoomMessage);
    }

    /// <summary>Players have no way to say anything yet; scripts call this all the same.</summary>
    public void SendCustomRoomMessage(string type, string message) { }
}
