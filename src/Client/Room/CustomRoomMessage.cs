using Lua;

/// <summary>
/// A message from a player to the room. All messages share one instance: read it at once and don't keep it.
/// </summary>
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
