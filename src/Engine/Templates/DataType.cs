using System.Collections;
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

internal enum DataKind
{
    /// <summary>Contains no references to mutable objects, so the value itself can be copied.</summary>
    Plain,

    /// <summary>A scene object, component or asset. Copies refer to the same one, unless it was copied too.</summary>
    Reference,

    Array,
    List,
    Record,
}

/// <summary>How values of one type are read from files and copied. Found out once for each type.</summary>
internal sealed class DataType
{
    private static readonly ConcurrentDictionary<Type, DataType> Known = new();

    private readonly Lazy<DataMember[]> members;
    private readonly Lazy<DataMember[]> callbacks;
    private readonly Lazy<Action<object, object, Dictionary<object, object>>> copier;

    private DataType(Type type)
    {
        Type = type;
        Kind = FindKind(type);
        members = new(() => [.. FindMembers(type)]);
        callbacks = new(() => [.. DataMember.CallbacksOf(type)]);
        copier = new(CompileCopier);
        Element =
            Kind == DataKind.Array ? Of(type.GetElementType()!)
            : Kind == DataKind.List ? Of(type.GetGenericArguments()[0])
            : null;
    }

    public Type Type { get; }

    /// <summary>How the type is stored; null if its values can't be data.</summary>
    public DataKind? Kind { get; }

    /// <summary>The type of the elements of an array or list.</summary>
    public DataType? Element { get; }

    /// <summary>The members of a component or record, those of base classes first.</summary>
    public DataMember[] Members => members.Value;

    public static DataType Of(Type type) => Known.GetOrAdd(type, static missing => new(missing));

    /// <summary>Finds a member by its exact name, or with a lower-case first letter.</summary>
    public DataMember? FindMember(string name) =>
        Array.FindLast(Members, member => member.Name == name)
        ?? Array.FindLast(
            Members,
            member =>
                member.Name.Length == name.Length
                && char.ToLowerInvariant(member.Name[0]) == name[0]
                && member.Name.AsSpan(1).SequenceEqual(name.AsSpan(1))
        );

    /// <summary>
    /// Copies a value for another owner. Arrays, lists and records are copied; references to objects in
    /// <paramref name="copies"/> are replaced by their copies.
    /// </summary>
    public object? Copy(object? value, Dictionary<object, object> copies)
    {
        if (value == null || Kind == DataKind.Plain)
            return value;
        if (copies.TryGetValue(value, out object? copy))
            return copy;
        return Kind switch
        {
            DataKind.Array => CopyArray((Array)value, copies),
            DataKind.List => CopyList((IList)value, copies),
            DataKind.Record => CopyRecord(value, copies),
            _ => value,
        };
    }

    /// <summary>The values of all members, in their order, for <see cref="Write"/>.</summary>
    public object?[] Read(object owner)
    {
        var values = new object?[Members.Length];
        for (int i = 0; i < values.Length; i++)
            values[i] = Members[i].Get(owner);
        return values;
    }

    /// <summary>Sets all members to copies of values that <see cref="Read"/> returned.</summary>
    public void Write(object owner, object?[] values, Dictionary<object, object> copies)
    {
        for (int i = 0; i < values.Length; i++)
            Members[i].Set(owner, Members[i].Type.Copy(values[i], copies));
    }

    /// <summary>
    /// The values of the public properties that hold callbacks, in their order, for <see cref="WriteCallbacks"/>. They
    /// aren't data: neither files nor copies have them.
    /// </summary>
    public object?[] ReadCallbacks(object owner) =>
        callbacks.Value.Length == 0 ? [] : Array.ConvertAll(callbacks.Value, member => member.Get(owner));

    public void WriteCallbacks(object owner, object?[] values)
    {
        for (int i = 0; i < values.Length; i++)
            callbacks.Value[i].Set(owner, values[i]);
    }

    /// <summary>Copies all data members from one object to another.</summary>
    public void CopyMembers(object source, object target, Dictionary<object, object> copies) =>
        copier.Value(source, target, copies);

    private Array CopyArray(Array source, Dictionary<object, object> copies)
    {
        var copy = (Array)source.Clone();
        if (Element!.Kind != DataKind.Plain)
        {
            for (int i = 0; i < copy.Length; i++)
                copy.SetValue(Element.Copy(source.GetValue(i), copies), i);
        }
        return copy;
    }

    private IList CopyList(IList source, Dictionary<object, object> copies)
    {
        var copy = (IList)Activator.CreateInstance(Type)!;
        foreach (object? item in source)
            copy.Add(Element!.Copy(item, copies));
        return copy;
    }

    private object CopyRecord(object source, Dictionary<object, object> copies)
    {
        DataType type = Of(source.GetType());
        object copy = type.Type.IsValueType
            ? RuntimeHelpers.GetObjectValue(source)
            : Activator.CreateInstance(type.Type)!;
        if (!type.Type.IsValueType)
            copies.Add(source, copy); // Records may refer to each other in a circle.
        type.CopyMembers(source, copy, copies);
        return copy;
    }

    /// <summary>Compiled, as every spawn copies all members: this avoids reflection and boxing.</summary>
    private Action<object, object, Dictionary<object, object>> CompileCopier()
    {
        ParameterExpression source = Expression.Parameter(typeof(object));
        ParameterExpression target = Expression.Parameter(typeof(object));
        ParameterExpression copies = Expression.Parameter(typeof(Dictionary<object, object>));
        IEnumerable<Expression> steps = Members.Select(member =>
        {
            Expression value = member.Of(source);
            if (member.Type.Kind != DataKind.Plain)
            {
                Expression boxed = Expression.Convert(value, typeof(object));
                Expression copy = Expression.Call(Expression.Constant(member.Type), nameof(Copy), null, boxed, copies);
                value = Expression.Convert(copy, member.Type.Type);
            }
            return (Expression)Expression.Assign(member.Of(target), value);
        });
        return Expression
            .Lambda<Action<object, object, Dictionary<object, object>>>(
                Expression.Block(typeof(void), steps),
                source,
                target,
                copies
            )
            .Compile();
    }

    private static DataKind? FindKind(Type type)
    {
        if (typeof(EngineObject).IsAssignableFrom(type))
            return DataKind.Reference;
        if (type == typeof(string) || type.IsValueType && !HoldsReferences(type))
            return type.IsPointer || type == typeof(nint) ? null : DataKind.Plain;
        if (type.IsSZArray)
            return Of(type.GetElementType()!).Kind == null ? null : DataKind.Array;
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Of(type.GetGenericArguments()[0]).Kind == null ? null : DataKind.List;
        if (type.IsValueType ? !type.IsByRefLike : type.IsDefined(typeof(DataAttribute)))
            return DataKind.Record;
        return null;
    }

    private static bool HoldsReferences(Type type) =>
        (bool)
            typeof(RuntimeHelpers)
                .GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!
                .MakeGenericMethod(type)
                .Invoke(null, null)!;

    private static IEnumerable<DataMember> FindMembers(Type type)
    {
        IEnumerable<DataMember> inherited = type.BaseType is { } parent ? Of(parent).Members : [];
        DataMember[] own = [.. DataMember.DeclaredBy(type).Where(member => member.Type.Kind != null)];
        // A struct's fields hold all its data; its properties only present them differently.
        return type.IsValueType && own.Any(member => member.IsField)
            ? own.Where(member => member.IsField)
            : inherited.Concat(own);
    }
}
