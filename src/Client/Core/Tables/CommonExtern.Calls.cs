using Lua;

// Null-safe calls, for rooms and tools of others. The game itself writes ?.Invoke.
public static partial class CommonExtern
{
    public static void SafeCall(FunctionHandle? function, params object?[] arguments) => function?.Call(arguments);

    public static void SafeCall(Action? callback) => callback?.Invoke();

    public static void SafeCall<T>(Action<T>? callback, T argument) => callback?.Invoke(argument);

    public static void SafeCall<T1, T2>(Action<T1, T2>? callback, T1 arg1, T2 arg2) => callback?.Invoke(arg1, arg2);
}
