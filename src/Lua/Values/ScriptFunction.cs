namespace Lua;

/// <summary>A closure: a function written in a script, with its captured variables.</summary>
internal sealed class ScriptFunction(Prototype prototype, Upvalue[] upvalues, LuaTable environment) : LuaFunction
{
    public readonly Prototype Prototype = prototype;
    public readonly Upvalue[] Upvalues = upvalues;
    public LuaTable Environment = environment;
}

/// <summary>A local variable that several functions use.</summary>
internal sealed class Upvalue
{
    public LuaValue Value;
}
