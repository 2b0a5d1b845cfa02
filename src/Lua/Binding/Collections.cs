using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>.NET collections, which scripts can use without registering their types.</summary>
internal static class Collections
{
    public static bool IsCollection(Type type) =>
        type.IsArray || (IsOfPlatform(type) && type.Namespace!.StartsWith("System.Collections"));

    /// <summary>
    /// The collection interfaces through which scripts use a collection whose class is internal, such as an iterator's.
    /// Empty for all other types.
    /// </summary>
    public static Type[] ContractsOf(Type type) =>
        IsOfPlatform(type) || type.IsDefined(typeof(CompilerGeneratedAttribute), false)
            ? [.. type.GetInterfaces().Where(IsCollection).OrderByDescending(contract => contract.IsGenericType)]
            : [];

    private static Type Definition(Type type) => type.IsGenericType ? type.GetGenericTypeDefinition() : type;

    // An array type belongs to the assembly of its elements.
    private static bool IsOfPlatform(Type type) => type.IsArray || type.Assembly.GetName().Name!.StartsWith("System.");

    /// <summary>Reads <c>dictionary[key]</c>, nil where there is no such key; null for what is no dictionary.</summary>
    public static Func<Binder, LuaCall, int>? EntryReader(Type type)
    {
        var contract = type.GetInterfaces()
            .Prepend(type)
            .FirstOrDefault(each => Definition(each) == typeof(IDictionary<,>));
        return contract == null
            ? null
            : typeof(Collections)
                .GetMethod(nameof(ReadEntry), BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(contract.GetGenericArguments())
                .CreateDelegate<Func<Binder, LuaCall, int>>();
    }

    private static int ReadEntry<TKey, TValue>(Binder binder, LuaCall call)
    {
        var entries = call.Host<IDictionary<TKey, TValue>>(0);
        return
            Conversion<TKey>.Instance.TryRead(binder, call[1], out var key)
            && key != null
            && entries.TryGetValue(key, out var value)
            ? call.Return(Conversion<TValue>.Instance.ToScript(binder, value))
            : call.Return(default(LuaValue));
    }
}
