namespace Lua;

/// <summary>A function written in a script, with the variables that it took along.</summary>
internal sealed class ScriptFunction(Prototype prototype, SharedVariable[] outer, LuaTable environment) : LuaFunction
{
    public readonly Prototype Prototype = prototype;
    public readonly SharedVariable[] Outer = outer;
    public LuaTable Environment = environment;
}

/// <summary>A local variable that several functions use.</summary>
internal sealed class SharedVariable
{
    public LuaValue Value;
}
