namespace Lua;

/// <summary>The metatable fields that the machine asks for.</summary>
internal static class Names
{
    public static readonly LuaString Index = LuaString.FromText("__index");
    public static readonly LuaString NewIndex = LuaString.FromText("__newindex");
    public static readonly LuaString Call = LuaString.FromText("__call");
    public static readonly LuaString Equal = LuaString.FromText("__eq");
    public static readonly LuaString Less = LuaString.FromText("__lt");
    public static readonly LuaString LessOrEqual = LuaString.FromText("__le");
    public static readonly LuaString Concat = LuaString.FromText("__concat");
    public static readonly LuaString Negate = LuaString.FromText("__unm");
    public static readonly LuaString Length = LuaString.FromText("__len");
    public static readonly LuaString ToText = LuaString.FromText("__tostring");
    public static readonly LuaString Metatable = LuaString.FromText("__metatable");
    public static readonly LuaString Finalizer = LuaString.FromText("__gc");
    public static readonly LuaString Count = LuaString.FromText("n");

    /// <summary>The metamethods of arithmetic, in the order of the opcodes.</summary>
    public static readonly LuaString[] Arithmetic =
    [
        LuaString.FromText("__add"),
        LuaString.FromText("__sub"),
        LuaString.FromText("__mul"),
        LuaString.FromText("__div"),
        LuaString.FromText("__mod"),
        LuaString.FromText("__pow"),
    ];

    /// <summary>Names that the sources of a machine share with it, so that lookups find them by reference.</summary>
    public static readonly LuaString[] All =
    [
        Index,
        NewIndex,
        Call,
        Equal,
        Less,
        LessOrEqual,
        Concat,
        Negate,
        Length,
        ToText,
        Metatable,
        Finalizer,
        Count,
        .. Arithmetic,
    ];
}
