using System.Collections;

namespace Lua;

/// <summary>
/// A C# type as scripts see it: a table for the class, and a metatable for its objects. Members are looked up when a
/// script first asks for them.
/// </summary>
internal sealed partial class BoundType
{
    private static readonly LuaString Hidden = LuaString.FromText("bound");

    private static readonly (LuaString Event, string Method, int Operands)[] Operators =
    [
        (LuaString.FromText("__add"), "op_Addition", 2),
        (LuaString.FromText("__sub"), "op_Subtraction", 2),
        (LuaString.FromText("__mul"), "op_Multiply", 2),
        (LuaString.FromText("__div"), "op_Division", 2),
        (LuaString.FromText("__mod"), "op_Modulus", 2),
        (LuaString.FromText("__lt"), "op_LessThan", 2),
        (LuaString.FromText("__le"), "op_LessThanOrEqual", 2),
        (LuaString.FromText("__unm"), "op_UnaryNegation", 1),
    ];

    private readonly Binder binder;
    private readonly Type type;
    private LuaTable? objectMetatable;
    private MethodGroup? constructors;

    public BoundType(Binder binder, Type type, LuaTable? classTable)
    {
        this.binder = binder;
        this.type = type;
        ClassTable = classTable;
        if (classTable == null)
            return;
        classTable.Metatable = new LuaTable(0, 4)
        {
            [Names.Index] = new HostFunction(call => Read(call, null)),
            [Names.NewIndex] = new HostFunction(call => Write(call, null)),
            [Names.Call] = new HostFunction(Create),
            [Names.Metatable] = Hidden,
        };
    }

    /// <summary>What scripts find under the type's name; null for the collections of .NET, which have none.</summary>
    public LuaTable? ClassTable { get; }

    public LuaTable ObjectMetatable => objectMetatable ??= MakeObjectMetatable();

    private LuaTable MakeObjectMetatable()
    {
        var metatable = new LuaTable(0, 16)
        {
            [Names.Index] = new HostFunction(call => Read(call, call[0].Content)),
            [Names.NewIndex] = new HostFunction(call => Write(call, call[0].Content)),
            [Names.Equal] = binder.Equality,
            [Names.ToText] = new HostFunction(call => call.Return(call[0].Content?.ToString() ?? "")),
            [Names.Metatable] = Hidden,
        };
        if (type.IsAssignableTo(typeof(ICollection)))
            metatable[Names.Length] = new HostFunction(call => call.Return(call.Host<ICollection>(0).Count));
        foreach (var (name, method, operands) in Operators)
        {
            if (Operator(method) != null)
                metatable[name] = new HostFunction(call => Operate(method, new(call.Thread, call.First, operands)));
        }
        return metatable;
    }

    private int Create(LuaCall call)
    {
        constructors ??= FindConstructors();
        return constructors.Run(call);
    }

    /// <summary>Runs an operator of this type or, as in C#, of the other operand's.</summary>
    private int Operate(string method, LuaCall call)
    {
        var own = Operator(method)!;
        var chosen = own.Choose(call);
        if (chosen == null && call[1].AsHostObject is { } other)
            chosen = binder.TypeOf(other)?.Operator(method)?.Choose(call);
        return (chosen ?? throw own.NoneFits(call)).Run(binder, call);
    }

    /// <summary>Compares two objects of C# as its operator <c>==</c> does; value types without one by their contents.</summary>
    public static int AreEqual(Binder binder, LuaCall call)
    {
        var chosen = call[0].AsHostObject is { } first
            ? binder.TypeOf(first)?.Operator("op_Equality")?.Choose(call)
            : null;
        return chosen?.Run(binder, call) ?? call.Return(Equals(call[0].Content, call[1].Content));
    }
}
