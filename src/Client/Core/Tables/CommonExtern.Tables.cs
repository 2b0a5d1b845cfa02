using System.Collections;
using Lockstep.Math;
using Lua;

// Reading script tables. An absent key gives the type's default without a warning, "Loosely" or not. Metatables are
// respected.
public static partial class CommonExtern
{
    private const int MaxKnownKeys = 4096;

    /// <summary>Cached script strings of the keys, since the same few hundred are looked up in every row.</summary>
    private static readonly Dictionary<string, LuaString> knownKeys = [];

    /// <summary>Collects the keys that are looked up; null unless a caller wants to know them.</summary>
    internal static HashSet<string>? AskedKeys { get; set; }

    public static int GetInt(this TableHandle table, string key) => Read(table, key, ToInt);

    public static int GetIntLoosely(this TableHandle table, string key) => table.GetInt(key);

    public static long GetLong(this TableHandle table, string key) => Read(table, key, ToLong);

    public static long GetLongLoosely(this TableHandle table, string key) => table.GetLong(key);

    public static float GetFloat(this TableHandle table, string key) => Read(table, key, ToFloat);

    public static float GetFloatLoosely(this TableHandle table, string key) => table.GetFloat(key);

    public static bool GetBoolean(this TableHandle table, string key) => Read(table, key, ToBoolean);

    public static bool GetBooleanLoosely(this TableHandle table, string key) => table.GetBoolean(key);

    public static string GetString(this TableHandle table, string key) => Read(table, key, ToText);

    public static string GetStringLoosely(this TableHandle table, string key) => table.GetString(key);

    /// <summary>Scripts hold fixed-point numbers as their raw values: 15000 is 1.5.</summary>
    public static LFloat GetLFloat(this TableHandle table, string key) => LFloat.FromRaw(table.GetLong(key));

    public static LFloat GetLFloatLoosely(this TableHandle table, string key) => table.GetLFloat(key);

    public static LVector3 GetLVector3(this TableHandle table, string key) =>
        Read(table, key, value => Unwrap(value, LVector3.zero));

    public static LQuaternion GetLQuaternion(this TableHandle table, string key) =>
        Read(table, key, value => Unwrap(value, LQuaternion.identity));

    public static bool ContainsKey(this TableHandle table, string key) => !table.Get(Known(key)).IsNil;

    public static bool TryGetValue(this TableHandle table, string key, out int value)
    {
        value = table.GetInt(key);
        return table.ContainsKey(key);
    }

    public static bool TryGetValue(this TableHandle table, string key, out float value)
    {
        value = table.GetFloat(key);
        return table.ContainsKey(key);
    }

    public static bool TryGetValue(this TableHandle table, string key, out string value)
    {
        value = table.GetString(key);
        return table.ContainsKey(key);
    }

    public static bool TryGetValue(this TableHandle table, string key, out bool value)
    {
        value = table.GetBoolean(key);
        return table.ContainsKey(key);
    }

    /// <summary>Whether the key exists; a value that isn't a table gives null.</summary>
    public static bool TryGetValue(this TableHandle table, string key, out TableHandle? value)
    {
        object? found = table[key];
        value = found as TableHandle;
        if (found != null && value is null)
            DataTable.Warn($"{key}: expected a table, found \"{found}\"");
        return table.ContainsKey(key);
    }

    /// <summary>Changes a value that is there; an absent key stays absent.</summary>
    public static void SetFloat(this TableHandle table, string key, float value)
    {
        if (table.ContainsKey(key))
            table.Set(Known(key), value);
    }

    public static ArrayEnumerator<T> GetArrayEnumerator<T>(this TableHandle table) => new(table);

    public static T? ArrayFindIf<T>(this TableHandle table, Func<T, bool> predicate) =>
        table.GetArrayEnumerator<T>().FirstOrDefault(predicate);

    /// <summary>The elements 1 to n of a table, n being its length when the walk begins.</summary>
    public sealed class ArrayEnumerator<T>(TableHandle table) : IEnumerable<T>
    {
        public IEnumerator<T> GetEnumerator()
        {
            int count = table.Length;
            for (int i = 1; i <= count; i++)
                yield return (T)table[i]!;
        }

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    private static T Read<T>(TableHandle table, string key, Func<object?, T> convert)
    {
        LuaValue value = table.Get(Known(key));
        if (value.Kind == LuaKind.Table)
            DataTable.Warn($"{key}: expected a single value, found a table");
        return As(key, ToPlain(value), convert);
    }

    private static object? ToPlain(LuaValue value) =>
        value.Kind switch
        {
            LuaKind.Nil => null,
            LuaKind.Boolean => value.IsTruthy,
            LuaKind.Number when value.TryGetNumber(out double number) => number,
            LuaKind.String => value.ToString(),
            _ => value.AsHostObject ?? value,
        };

    private static LuaString Known(string key)
    {
        AskedKeys?.Add(key);
        if (!knownKeys.TryGetValue(key, out LuaString? known))
        {
            known = LuaString.FromText(key);
            if (knownKeys.Count < MaxKnownKeys)
                knownKeys.Add(key, known);
        }
        return known;
    }
}
