using Lua;

/// <summary>The event bus for scripts.</summary>
public static class MessengerLuaHelper
{
    public static void Broadcast(string message) => Messenger.Broadcast(message);

    public static void Broadcast(string message, object? arg1) => Messenger.Broadcast(message, arg1);

    public static void Broadcast(string message, object? arg1, object? arg2) =>
        Messenger.Broadcast(message, arg1, arg2);

    public static void Broadcast(string message, object? arg1, object? arg2, object? arg3) =>
        Messenger.Broadcast(message, arg1, arg2, arg3);

    /// <param name="numArgs">How many arguments the event has, 0 to 3.</param>
    /// <param name="self">Comes before the event's arguments; see <see cref="RemoveListenersByReceiver"/>.</param>
    public static void AddListener(string type, int numArgs, FunctionHandle f, TableHandle? self = null) { }

    public static void AddListenerOnce(string type, int numArgs, FunctionHandle f) { }

    public static void RemoveListener(string type, FunctionHandle f) { }

    public static void RemoveListenersByReceiver(TableHandle o) { }
}
