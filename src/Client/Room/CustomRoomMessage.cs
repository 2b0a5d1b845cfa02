using Lua;

/// <summary>What one player tells the room. There is one record for all messages: read it at once, never keep it.</summary>
public class CustomRoomMessage
{
    public int sender;
    public string type = "";
    public string message = "";

    public void From(TableHandle lt)
    {
        sender = lt.GetIntLoosely("sender");
        type = lt.GetStringLoosely("type");
        message = lt.GetStringLoosely("message");
    }
}
