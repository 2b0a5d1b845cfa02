namespace Lua;

/// <summary>
/// The modules <c>socket.core</c> and <c>mime.core</c>. Scripts can only use the network through the game, so creating
/// a socket always fails: it returns nil and the reason.
/// </summary>
internal static class NetworkLibrary
{
    private const string NoSockets = "scripts have no sockets of their own";

    public static int LoadSocket(LuaCall call)
    {
        var module = new LuaTable();
        call.State.AddFunctions(
            module,
            ("gettime", static c => c.Return((DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds)),
            ("tcp", Refuse),
            ("udp", Refuse),
            ("select", Refuse)
        );
        var names = new LuaTable();
        call.State.AddFunctions(names, ("toip", Refuse), ("tohostname", Refuse), ("gethostname", Refuse));
        module["dns"] = names;
        return call.Return(module);
    }

    public static int LoadMime(LuaCall call)
    {
        var module = new LuaTable();
        call.State.AddFunctions(module, ("b64", Encode), ("unb64", Decode));
        return call.Return(module);
    }

    private static int Refuse(LuaCall call) => call.Return(default, NoSockets);

    /// <summary>
    /// Encodes a stream of chunks as base64: returns the encoded part and the bytes left for the next call. Without a
    /// second chunk all is encoded.
    /// </summary>
    private static int Encode(LuaCall call)
    {
        const int Group = 3;
        if (call.IsAbsentOrNil(0))
            return call.Return(default, default(LuaValue));
        byte[] bytes = [.. call.String(0).ToArray(), .. call.IsAbsentOrNil(1) ? [] : call.String(1).ToArray()];
        int whole = call.IsAbsentOrNil(1) ? bytes.Length : bytes.Length / Group * Group;
        call.State.SpendOnString(bytes.Length * 2L);
        return call.Return(Convert.ToBase64String(bytes, 0, whole), LuaString.FromBytes(bytes.AsSpan(whole)));
    }

    private static int Decode(LuaCall call)
    {
        const int Group = 4;
        if (call.IsAbsentOrNil(0))
            return call.Return(default, default(LuaValue));
        string text = call.String(0).Bytes + (call.IsAbsentOrNil(1) ? "" : call.String(1).Bytes);
        text = string.Concat(
            text.Where(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '+' or '/' or '=')
        );
        int whole = text.Length / Group * Group;
        call.State.SpendOnString(text.Length);
        try
        {
            byte[] bytes = Convert.FromBase64String(text[..whole]);
            return call.Return(LuaString.FromBytes(bytes), text[whole..]);
        }
        catch (FormatException)
        {
            return call.Return(default, "no base64");
        }
    }
}
