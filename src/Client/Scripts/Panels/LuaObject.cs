using Engine;
using Lua;

/// <summary>Tells a script's table what happens to an object.</summary>
public class LuaObject : Component
{
    [NotData]
    public TableHandle? lua { get; set; }

    /// <summary>The object stays; the table hears no more.</summary>
    public new void Destroy() => lua = null;
}
