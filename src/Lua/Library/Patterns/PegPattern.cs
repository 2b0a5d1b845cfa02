namespace Lua;

/// <summary>A pattern as scripts hold it.</summary>
internal sealed class PegPattern(PegNode node, LuaTable metatable)
{
    public PegNode Node => node;
    public LuaTable Metatable => metatable;
}
