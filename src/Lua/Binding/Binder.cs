using System.Reflection;

namespace Lua;

/// <summary>
/// Makes C# types usable for the scripts of one machine, and scripts' tables and functions usable for C#.
/// </summary>
/// <remarks>
/// Scripts reach the members of registered types only. Any other object they can hold and pass on, nothing else; what
/// .NET itself offers to look into types is never registered.
/// </remarks>
public sealed partial class Binder
{
    private readonly Dictionary<Type, BoundType> registered = [];

    /// <summary>The bound type of each object type seen; null where scripts can only pass objects on.</summary>
    private readonly Dictionary<Type, BoundType?> byObjectType = [];

    /// <summary>Members by the type that declares them.</summary>
    private readonly HashSet<(Type?, string)> hidden = [];

    private Type? lastType;
    private LuaTable? lastMetatable;

    public Binder(LuaState state)
    {
        State = state;
        Equality = new HostFunction(call => BoundType.AreEqual(this, call));
        state.HostMetatable = MetatableOf;
    }

    public LuaState State { get; }

    /// <summary>Shared, since the machine compares two types' objects only by a common <c>__eq</c>.</summary>
    internal HostFunction Equality { get; }

    /// <summary>Once closed, script functions that C# still holds do nothing and give nothing.</summary>
    public bool IsClosed { get; private set; }

    public void Close()
    {
        IsClosed = true;
        // A delegate that lives as long as the process would keep its function, and with it the machine.
        functions.Clear();
        linksOfFunctions.Clear();
    }

    /// <summary>
    /// Offers a type to the scripts under a dotted global name; without one, under its full C# name.
    /// </summary>
    public void Register(Type type, string? path = null)
    {
        path ??= type.FullName!.Replace('+', '.');
        int dot = path.LastIndexOf('.');
        var surroundings = dot < 0 ? State.Globals : TableAt(path[..dot]);
        string name = path[(dot + 1)..];
        if (!registered.TryGetValue(type, out var bound))
            registered[type] = bound = new BoundType(this, type, FreeTable(surroundings[name], path));
        surroundings[name] = bound.ClassTable;
        byObjectType.Clear();
        lastType = null;
    }

    /// <summary>Keeps a public member from the scripts; called before they run.</summary>
    public void Hide(Type type, string member) => hidden.Add((type, member));

    /// <summary>Lets scripts give a number where C# wants a value of this type, such as a fixed-point one.</summary>
    public static void AcceptNumbers<T>(Func<double, T> read)
        where T : struct => HostConversion<T>.FromNumber = read;

    internal bool IsHidden(MemberInfo member) => hidden.Contains((member.DeclaringType, member.Name));

    public void Register<T>(string? path = null) => Register(typeof(T), path);

    private LuaTable TableAt(string path)
    {
        var table = State.Globals;
        foreach (string name in path.Split('.'))
        {
            if (table[name].IsNil)
                table[name] = new LuaTable();
            table = table[name].AsTable ?? throw new ArgumentException($"'{name}' in '{path}' isn't a table");
        }
        return table;
    }

    /// <summary>Reuses a plain table at that name, which may have been created for nested types.</summary>
    private static LuaTable FreeTable(LuaValue present, string path)
    {
        if (present.IsNil)
            return new LuaTable();
        return present.AsTable is { Metatable: null } table
            ? table
            : throw new ArgumentException($"'{path}' is taken by something else");
    }

    /// <summary>The class table of a nested type: registered ones have theirs, enumerations get one when asked for.</summary>
    internal LuaTable? ClassTableOf(Type type)
    {
        if (!registered.TryGetValue(type, out var bound) && type.IsEnum)
            registered[type] = bound = new BoundType(this, type, new LuaTable());
        return bound?.ClassTable;
    }

    internal BoundType? Registered(Type type) => registered.GetValueOrDefault(type);

    /// <summary>Clears a member from all types' caches, after a script has replaced it.</summary>
    internal void Forget(LuaString member)
    {
        foreach (var bound in registered.Values)
            bound.Forget(member);
    }

    internal BoundType? TypeOf(object host)
    {
        var type = host.GetType();
        if (!byObjectType.TryGetValue(type, out var bound))
            byObjectType[type] = bound = FindFor(type);
        return bound;
    }

    private LuaTable? MetatableOf(object host)
    {
        var type = host.GetType();
        if (type != lastType)
        {
            lastMetatable = TypeOf(host)?.ObjectMetatable;
            lastType = type;
        }
        return lastMetatable;
    }

    private BoundType? FindFor(Type type)
    {
        for (var ancestor = type; ancestor != null; ancestor = ancestor.BaseType)
        {
            if (registered.TryGetValue(ancestor, out var bound))
                return bound;
            if (Collections.IsCollection(ancestor))
                return new BoundType(this, ancestor, null);
        }
        foreach (var contract in type.GetInterfaces())
        {
            if (registered.TryGetValue(contract, out var bound))
                return bound;
        }
        return Collections.ContractsOf(type).Length > 0 ? new BoundType(this, type, null) : null;
    }
}
