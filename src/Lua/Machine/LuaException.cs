namespace Lua;

/// <summary>
/// A script error. Thrown by C# code with a text, it gets the position of the running script;
/// thrown by a script, it carries the script's value and traceback to C#.
/// </summary>
public class LuaException : Exception
{
    /// <summary>An error text that still wants the position of the script line which caused it.</summary>
    public LuaException(string message, Exception? inner = null)
        : base(null, inner)
    {
        Value = message;
        WantsPosition = true;
    }

    /// <summary>Any value as it is, like the script function <c>error</c> with level 0.</summary>
    public LuaException(LuaValue value) => Value = value;

    /// <summary>What <c>pcall</c> hands to the script; most often a text with file and line.</summary>
    public LuaValue Value { get; internal set; }

    /// <summary>The script's calls at the time of the error; empty until it passes through script code.</summary>
    public string Traceback { get; internal set; } = "";

    internal bool WantsPosition { get; set; }

    /// <summary>Set for errors of operators, which get a position in script code only.</summary>
    internal bool IsOperatorFault { get; private init; }

    internal static LuaException ByOperator(string message) => new(message) { IsOperatorFault = true };

    /// <summary>
    /// Set once the error has its traceback and the handler of the surrounding <c>xpcall</c> was called, so that
    /// neither is done again.
    /// </summary>
    internal bool IsComplete { get; set; }

    public override string Message => Traceback == "" ? Value.ToString() : $"{Value}\n{Traceback}";
}

/// <summary>
/// A script used up its budget of steps or memory. No <c>pcall</c> stops this error, so that it ends every loop.
/// </summary>
public sealed class LuaLimitException(string message) : LuaException(message);
