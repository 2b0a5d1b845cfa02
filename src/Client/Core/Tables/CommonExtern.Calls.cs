using Lua;

// Calls of what may be absent.
public static partial class CommonExtern
{
    public static void SafeCall(FunctionHandle? function, params object?[] arguments) => function?.Call(arguments);

    public static void SafeCall(Action? callback) => callback?.Invoke();

    public static void SafeCall<T>(Action<T>? callback, T argument) => callback?.Invoke(argument);

    public static void SafeCall<T1, T2>(Action<T1, T2>? callback, T1 arg1, T2 arg2) => callback?.Invoke(arg1, arg2);
}
