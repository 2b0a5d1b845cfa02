using Lua;

/// <summary>Hands to the scripts what came over a connection of their own.</summary>
public class SocketCommand : ControllerCommand
{
    /// <summary>Its body is a <see cref="KeyValuePair{TKey, TValue}"/> of what happened and the bytes that came.</summary>
    public const string Message = "DispatchMessage";

    public override void Execute(FacadeMessage message)
    {
        if (message.Body is KeyValuePair<int, byte[]>(var happened, var bytes))
            Util.CallMethod("Network", "OnSocket", happened, LuaString.FromBytes(bytes));
    }
}
