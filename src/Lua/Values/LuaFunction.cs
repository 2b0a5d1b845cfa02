namespace Lua;

/// <summary>A value that scripts can call.</summary>
public abstract class LuaFunction
{
    private protected LuaFunction() { }
}

/// <summary>
/// The C# side of a function: reads its arguments from the call and ends with <c>return call.Return(...)</c>.
/// </summary>
public delegate int HostCode(LuaCall call);

/// <summary>A function written in C#.</summary>
public sealed class HostFunction(HostCode code) : LuaFunction
{
    internal readonly HostCode Code = code;

    /// <summary>Set for the few functions that the machine carries out itself.</summary>
    internal BuiltIn BuiltIn;
}

/// <summary>Functions that work on the machine's own frames and so can't be ordinary C# code.</summary>
internal enum BuiltIn : byte
{
    None,
    Next,
    NextIndex,
    Error,
    ProtectedCall,
    HandledCall,
    Yield,
}
