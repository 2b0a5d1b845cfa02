/*
 * Searches breadth first from the static fields of the listed assemblies, through instance fields
 * and array elements, until it meets the wanted object. FindWayTo fills a queue by way of Note,
 * and the dictionary of ways serves both as the set of visited objects and as the path to each.
 * The result reads like "Type.field > field", and no other way has fewer fields.
 */
using System.Reflection;
using Engine;

/// <summary>Finds the static field that keeps an object in memory.</summary>
internal static class StaticFields
{
    /// <summary>
    /// DeclaredOnly keeps inherited fields out, since WithBases hands over the base types
    /// themselves.
    /// </summary>
    private const BindingFlags Own =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly | BindingFlags.Static;

    /// <summary>
    /// Private fields of a base are returned only when the base itself is asked, hence DeclaredOnly
    /// here and the walk up the base types below.
    /// </summary>
    private const BindingFlags OfObjects = (Own & ~BindingFlags.Static) | BindingFlags.Instance;

    private static readonly Assembly[] ours =
    [
        typeof(World).Assembly,
        typeof(Lua.LuaState).Assembly,
        typeof(Lockstep.Math.LFloat).Assembly,
        typeof(ClientStart).Assembly,
        typeof(Demos).Assembly,
    ];

    /// <summary>The bases of a type include closed generic ones, which the assembly doesn't list.</summary>
    private static IEnumerable<Type> WithBases(Type type)
    {
        for (Type? one = type; one != null && ours.Contains(one.Assembly); one = one.BaseType)
            yield return one;
    }

    /// <summary>A static field of ours, and the fields that lead from there to the object.</summary>
    public static string FindWayTo(object wanted)
    {
        // An open generic type has no static values to read, and constants and primitives can't
        // hold an object.
        var starts =
            from type in ours.SelectMany(static assembly => assembly.GetTypes()).SelectMany(WithBases).Distinct()
            where !type.ContainsGenericParameters
            from field in type.GetFields(Own)
            where !field.IsLiteral && !field.FieldType.IsPrimitive
            select ($"{type.Name}.{field.Name}", field.GetValue(null));
        // Compares by reference, because two different objects that call themselves equal may be
        // held by different fields.
        var ways = new Dictionary<object, string>(ReferenceEqualityComparer.Instance);
        var next = new Queue<object>();
        foreach ((string field, object? value) in starts)
            Note(value, field);
        while (next.TryDequeue(out object? item))
        {
            if (item == wanted)
                return ways[item];
            if (item is Array items)
            {
                // The elements of an array don't show up among its fields. They inherit the way of
                // the array, without an index.
                foreach (object? element in items)
                    Note(element, ways[item]);
                continue;
            }
            for (Type? type = item.GetType(); type != null; type = type.BaseType)
            {
                foreach (FieldInfo field in type.GetFields(OfObjects))
                {
                    if (!field.FieldType.IsPrimitive && !field.FieldType.IsPointer && !field.FieldType.IsByRefLike)
                        Note(field.GetValue(item), $"{ways[item]} > {field.Name}");
                }
            }
        }
        return "No static field of ours: a dump of this process, and 'gcroot' of the tool dotnet-dump, say more";

        void Note(object? value, string way)
        {
            // A weak reference doesn't keep its target in memory, so a way through it would
            // explain nothing.
            bool mayLead =
                value
                is not (
                    null
                    or string
                    or MemberInfo
                    or Assembly
                    or Module
                    or System.Reflection.Pointer
                    or WeakReference
                );
            // An object is marked when it enters the queue, so cycles come to an end and the first
            // way found is the one that stays.
            if (mayLead && !value!.GetType().IsPrimitive && ways.TryAdd(value, way))
                next.Enqueue(value);
        }
    }
}
