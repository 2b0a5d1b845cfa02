/*
 * Resolves the names and keys that scripts use on a bound type or its objects. Read and Write ask
 * Member, which answers from the cache in members or lets Find search: first the functions that
 * scripts put in place of methods, then the public members by reflection, which Describe turns
 * into values for scripts. Keys that name no member go on to Items, the type's indexers. Outcomes
 * are cached, so a member has to be hidden before its name is first used, and a replacement has to
 * clear the name.
 */
using System.Reflection;

namespace Lua;

internal sealed partial class BoundType
{
    private const BindingFlags Statics = BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    /// <summary>Cached for names that aren't a member of the type.</summary>
    private static readonly LuaValue Nothing = LuaValue.FromObject(new object());

    /// <summary>
    /// By name: a function, a constant, the table of a nested type, a <see cref="DataMember"/> or <see cref="Nothing"/>.
    /// </summary>
    private readonly LuaTable members = new();

    /// <summary>The functions that scripts put in place of methods.</summary>
    private readonly LuaTable replacements = new();

    private readonly Dictionary<string, MethodGroup?> operators = [];
    /// <summary>
    /// Null until first needed. A null Read inside it means that objects can't be read by key.
    /// </summary>
    private (Func<LuaCall, int>? Read, MethodGroup? Write)? items;
    private HashSet<string>? names;
    private Type[]? views;

    /// <summary>
    /// With the entry gone, the next use of the name runs Find again.
    /// </summary>
    public void Forget(LuaString name) => members[name] = default;

    private int Read(LuaCall call, object? self)
    {
        // Members come before entries: on a dictionary, the key "Count" reads the property, even
        // if an entry has that name.
        LuaValue member = Member(call[1]);
        if (member.Content is DataMember data)
            return data.Read(binder, call, self);
        if (member.Content != Nothing.Content)
            return call.Return(member);
        // An unknown name reads as nil, whereas writing one is an error. Without an object there
        // is nothing to index.
        return self != null && Items.Read is { } read ? read(call) : call.Return(default(LuaValue));
    }

    /// <summary>
    /// A method can be replaced only where self is null, so the change holds for the type and not
    /// for a single object.
    /// </summary>
    private int Write(LuaCall call, object? self)
    {
        LuaValue member = Member(call[1]);
        if (member.Content is DataMember { IsWritable: true } data)
            data.Write(binder, call, self);
        else if (member.Content is LuaFunction && self == null)
            Replace(call[1].AsString!, call[2]);
        else if (member.Content == Nothing.Content && self != null && Items.Write is { } write)
            write.Run(call);
        else
            throw new LuaException($"'{call[1]}' of {type.Name} can't be set");
        return call.Return();
    }

    /// <summary>Replaces a method by a script function; nil restores the method.</summary>
    private void Replace(LuaString name, LuaValue function)
    {
        if (function.Content is not (null or LuaFunction))
            throw new LuaException($"only a function can replace '{name}' of {type.Name}");
        replacements[name] = function;
        // Derived types may have cached the inherited method, so clearing this type's own entry
        // wouldn't be enough.
        binder.Forget(name);
    }

    private LuaValue Member(LuaValue key)
    {
        // Numbers and other keys that aren't text can't name a member, so they are left to Items.
        if (key.Content is not LuaString name)
            return Nothing;
        LuaValue member = members.GetString(name);
        if (!member.IsNil)
            return member;
        // A dictionary may be indexed by any text, so caching unknown names would fill the cache with its keys.
        if (Items.Read != null && !MemberNames.Contains(name.ToString()))
            return Nothing;
        // Nothing is stored too, which spares a type without an indexer from repeating the search
        // for a name it lacks.
        return members[name] = Find(name);
    }

    private HashSet<string> MemberNames =>
        names ??= [.. Views.SelectMany(view => view.GetMembers()).Select(member => member.Name)];

    private LuaValue Find(LuaString name)
    {
        string text = name.ToString();
        // The nearest type wins. If Run of a base type was replaced, a derived type that merely
        // inherits Run gets the replacement, but one that declares its own Run ends the walk there
        // and keeps it. A type's own replacement is checked before its declaration, or it would
        // never be found.
        for (var owner = type; owner != null; owner = owner.BaseType)
        {
            LuaValue replacement = binder.Registered(owner)?.replacements[name] ?? default;
            if (!replacement.IsNil)
                return replacement;
            if (owner.GetMember(text, Statics | BindingFlags.Instance | BindingFlags.DeclaredOnly).Length > 0)
                break;
        }
        return Describe(text, MembersNamed(text));
    }

    /// <summary>
    /// The first member found decides the kind; for a method, all that were found become overloads
    /// of one group. Constants have to come before other fields, since the next case would match
    /// them as well.
    /// </summary>
    private LuaValue Describe(string name, MemberInfo[] found) =>
        found.FirstOrDefault() switch
        {
            FieldInfo { IsLiteral: true } constant => binder.ToScript(constant.GetValue(null)),
            FieldInfo field when IsUsable(field.FieldType) => LuaValue.FromObject(new DataMember(field)),
            PropertyInfo property when IsUsable(property.PropertyType) && property.GetIndexParameters().Length == 0 =>
                LuaValue.FromObject(new DataMember(property, isWritable: !ReservesMemory(property, name))),
            Type nested => binder.ClassTableOf(nested) ?? Nothing,
            MethodInfo when GroupOf(name, found) is { } group => new HostFunction(group.Run),
            null => ListenersOf(name),
            _ => Nothing,
        };

    /// <summary>Adds or removes listeners of any delegate member, by <c>add_Name</c> and <c>remove_Name</c>.</summary>
    private LuaValue ListenersOf(string name)
    {
        bool adds = name.StartsWith("add_");
        if (!adds && !name.StartsWith("remove_"))
            return Nothing;
        // Cuts at the first underscore only, so "add_on_hit" looks for "on_hit". C# events have
        // add and remove methods of their own, which are found as members before this is reached;
        // this serves delegate fields and properties.
        var data = Describe("", MembersNamed(name[(name.IndexOf('_') + 1)..])).Content as DataMember;
        // Delegates are immutable, so changing the listeners means storing a new delegate, which a
        // read-only member can't take.
        if (data is not { IsWritable: true } || !data.Type.IsSubclassOf(typeof(MulticastDelegate)))
            return Nothing;
        return new HostFunction(new MethodGroup(binder, name, [Overload.OfListeners(data, adds)]).Run);
    }

    private MemberInfo[] MembersNamed(string name)
    {
        // .NET's own collections aren't registered, so they have no class table and no static members.
        var flags = (ClassTable == null ? BindingFlags.Public : Statics) | BindingFlags.Instance;
        // Hiding goes by the declaring type: an inherited member has to be hidden on the base type
        // that declares it.
        return [.. Views.SelectMany(view => view.GetMember(name, flags)).Where(member => !binder.IsHidden(member))];
    }

    /// <summary>The types whose members scripts can use on the objects.</summary>
    private Type[] Views => views ??= FindViews();

    private Type[] FindViews()
    {
        // Reflection on an interface leaves out the members of the interfaces it extends, so they
        // are added.
        if (type.IsInterface)
            return [type, .. type.GetInterfaces()];
        if (type.IsArray)
            return [type, .. Collections.ContractsOf(type)];
        // An object that is usable only because it implements collection contracts shows just
        // those, not the other members of its class.
        return ClassTable != null || Collections.IsCollection(type) ? [type] : Collections.ContractsOf(type);
    }

    /// <summary>
    /// Gives null instead of an empty group, so callers can treat a method without usable overloads
    /// as absent.
    /// </summary>
    private MethodGroup? GroupOf(string name, IEnumerable<MemberInfo> methods)
    {
        var overloads = methods.OfType<MethodInfo>().Where(IsUsable).Select(Overload.Of).ToArray();
        return overloads.Length == 0 ? null : new MethodGroup(binder, name, overloads);
    }

    private MethodGroup? Operator(string method)
    {
        // A missing operator is kept as null, so it is searched for only once.
        if (!operators.TryGetValue(method, out var group))
            operators[method] = group = GroupOf(method, type.GetMember(method, Statics));
        return group;
    }

    private MethodGroup FindConstructors()
    {
        var overloads = type.IsAbstract
            ? []
            : type.GetConstructors()
                .Where(constructor => !binder.IsHidden(constructor) && constructor.GetParameters().All(IsUsable))
                .Select(Overload.Of)
                .ToList();
        // Reflection doesn't list the implicit constructor of a struct that sets all fields to
        // their defaults.
        if (type.IsValueType)
            overloads.Add(Overload.OfDefault(type));
        return new MethodGroup(binder, type.Name, [.. overloads], 1);
    }

    /// <summary>How <c>object[key]</c> works for keys that name no member.</summary>
    private (Func<LuaCall, int>? Read, MethodGroup? Write) Items => items ??= FindItems();

    private (Func<LuaCall, int>? Read, MethodGroup? Write) FindItems()
    {
        var properties = Views.SelectMany(view => view.GetDefaultMembers()).OfType<PropertyInfo>().ToArray();
        // Only public accessors count, so an indexer with a private setter can be read but not
        // written. Several indexers become overloads of one group.
        var readers = GroupOf("[]", properties.Select(property => property.GetGetMethod()).OfType<MethodInfo>());
        var writers = GroupOf("[]", properties.Select(property => property.GetSetMethod()).OfType<MethodInfo>());
        if (Collections.EntryReader(type) is { } entries)
            return (call => entries(binder, call), writers);
        if (readers == null)
            return (null, writers);
        // A key that fits no indexer reads as nil instead of raising an error.
        return (call => readers.Choose(call)?.Run(binder, call) ?? call.Return(default(LuaValue)), writers);
    }

    private static bool IsUsable(MethodInfo method) =>
        !method.IsGenericMethodDefinition
        && IsUsable(method.ReturnType)
        && method.GetParameters().All(IsUsable)
        && (method.DeclaringType != typeof(object) || IsHarmless(method));

    /// <summary>Excludes methods of every object that lead to its type, and so to reflection.</summary>
    private static bool IsHarmless(MethodInfo method) =>
        !method.IsStatic && method.Name is nameof(ToString) or nameof(Equals) or nameof(GetHashCode);

    /// <summary>
    /// This also drops constructors and methods with a parameter called capacity, if a collection
    /// type declares them.
    /// </summary>
    private static bool IsUsable(ParameterInfo parameter) =>
        IsUsable(MemberDescription.TypeOf(parameter)) && !ReservesMemory(parameter.Member, parameter.Name);

    /// <summary>Scripts can't set a collection's capacity, which could reserve any amount of memory.</summary>
    private static bool ReservesMemory(MemberInfo member, string? name) =>
        string.Equals(name, "capacity", StringComparison.OrdinalIgnoreCase)
        && Collections.IsCollection(member.DeclaringType!);

    /// <summary>
    /// Such types can't be boxed or serve as type arguments, which conversions need. Arrays are
    /// judged by their elements, so int*[] is refused because of int*.
    /// </summary>
    private static bool IsUsable(Type type) =>
        !(type.IsByRef || type.IsByRefLike || type.IsPointer || type.IsFunctionPointer)
        && (!type.IsArray || IsUsable(type.GetElementType()!));
}
