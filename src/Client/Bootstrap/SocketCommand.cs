using Lua;

/// <summary>Passes the events of the scripts' own socket connection to the scripts.</summary>
public class SocketCommand : ControllerCommand
{
    /// <summary>The body is a <see cref="KeyValuePair{TKey, TValue}"/> of the event's number and its bytes.</summary>
    public const string Message = "DispatchMessage";

    public override void Execute(FacadeMessage message)
    {
        if (message.Body is KeyValuePair<int, byte[]>(var happened, var bytes))
            Util.CallMethod("Network", "OnSocket", happened, LuaString.FromBytes(bytes));
    }
}
