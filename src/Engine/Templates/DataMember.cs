/*
 * Wraps one field or property in a common form, so that other code reads and writes it by
 * reflection without caring which it is. DeclaredBy picks a type's own data members by visibility
 * and attributes, and CallbacksOf picks properties of delegate types; both build instances through
 * the private constructors. An instance holds no owner: each access gets one passed in.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>A field or property that holds data.</summary>
internal sealed class DataMember
{
    private readonly MemberInfo member;
    /// <summary>
    /// Null for a property, which uses the two invokers instead. Get and Set choose their path by
    /// this.
    /// </summary>
    private readonly FieldInfo? storage;
    private readonly MethodInvoker? getter;
    private readonly MethodInvoker? setter;

    private DataMember(FieldInfo field)
    {
        Name = field.Name;
        Type = DataType.Of(field.FieldType);
        member = storage = field;
    }

    private DataMember(PropertyInfo property)
    {
        Name = property.Name;
        Type = DataType.Of(property.PropertyType);
        member = property;
        // Both accessors must exist; the two factory methods check that before they construct.
        getter = MethodInvoker.Create(property.GetMethod!);
        setter = MethodInvoker.Create(property.SetMethod!);
    }

    public string Name { get; }
    public DataType Type { get; }

    public bool IsField => storage != null;

    /// <summary>The field or property in the code.</summary>
    public MemberInfo Member => member;

    public bool IsUnread => member.IsDefined(typeof(UnreadAttribute));

    public object? Get(object owner) => storage != null ? storage.GetValue(owner) : getter!.Invoke(owner);

    /// <summary>
    /// A struct owner must come boxed. The write changes that box, so the caller has to store it
    /// where the struct came from.
    /// </summary>
    public void Set(object owner, object? value)
    {
        if (storage != null)
            storage.SetValue(owner, value);
        else
            setter!.Invoke(owner, value);
    }

    /// <summary>An expression for the member of an owner that is typed as object, for compiled code.</summary>
    public MemberExpression Of(Expression owner) =>
        Expression.MakeMemberAccess(
            member.DeclaringType!.IsValueType
                ? Expression.Unbox(owner, member.DeclaringType)
                : Expression.Convert(owner, member.DeclaringType),
            member
        );

    /// <summary>The data members that a class declares itself, fields first, each in its order.</summary>
    public static IEnumerable<DataMember> DeclaredBy(Type type)
    {
        const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (FieldInfo field in type.GetFields(Own))
        {
            // A readonly field is left out even if it is marked as data.
            if (!field.IsInitOnly && IsData(field, field.IsPublic))
                yield return new(field);
        }
        foreach (PropertyInfo property in type.GetProperties(Own))
        {
            // Both accessors are needed. A getter with parameters belongs to an indexer.
            if (property is not { GetMethod: { } get, SetMethod: { } set } || get.GetParameters().Length > 0)
                continue;
            // The getter of an override has its base definition in another class, so the property
            // is left to the class that introduced it and isn't listed twice.
            bool isNew = get.GetBaseDefinition() == get;
            if (isNew && IsData(property, get.IsPublic && set.IsPublic))
                yield return new(property);
        }
    }

    /// <summary>The public properties that hold callbacks, inherited ones included.</summary>
    public static IEnumerable<DataMember> CallbacksOf(Type type) =>
        type.GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(static property =>
                typeof(Delegate).IsAssignableFrom(property.PropertyType)
                && property is { GetMethod.IsPublic: true, SetMethod.IsPublic: true }
            )
            .Select(static property => new DataMember(property));

    /// <summary>
    /// NotData wins over both other conditions. A property with a private setter counts as not
    /// public, so it needs the Data attribute.
    /// </summary>
    private static bool IsData(MemberInfo member, bool isPublic) =>
        (isPublic || member.IsDefined(typeof(DataAttribute))) && !member.IsDefined(typeof(NotDataAttribute));
}
