using System.Globalization;
using Engine;
using Lockstep.Math;
using Lua;

/// <summary>The cells of design tables: several values in one text.</summary>
public static class Cells
{
    // For GetList.
    public static readonly Func<string, float> ToFloat = text => float.Parse(text, CultureInfo.InvariantCulture);
    public static readonly Func<string, int> ToInt = text => int.Parse(text, CultureInfo.InvariantCulture);
    public static readonly Func<string, string> ToStr = text => text;

    /// <summary>Whether a value is a whole number, of any width, with or without a sign.</summary>
    public static bool IsInteger(object? value) =>
        value is sbyte or byte or short or ushort or int or uint or long or ulong;

    public static bool IsFloat(object? value) => value is float or double or decimal;

    public static bool IsNumeric(object? value) => IsInteger(value) || IsFloat(value);

    /// <summary>One number stands for all three; of two the third is 1.</summary>
    public static Vector3 ParseVector3(string? v, char separator)
    {
        if (string.IsNullOrEmpty(v))
            return Vector3.Zero;
        float[] parts = Array.ConvertAll(v.Split(separator), ToFloat.Invoke);
        return parts switch
        {
            [var all] => new(all, all, all),
            [var x, var y] => new(x, y, 1f),
            _ => new(parts[0], parts[1], parts[2]),
        };
    }

    /// <summary>Fills the list with what stands between semicolons. Empty items, and those that become null, are left out.</summary>
    public static void GetList<T>(string? raw, List<T> list, Func<string, T?> converter)
    {
        list.Clear();
        foreach (string item in (raw ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            if (converter(item) is { } value)
                list.Add(value);
        }
    }

    /// <summary>Fills the list with a value for each item: empty ones, and those that become null, give <paramref name="defaultValue"/>.</summary>
    public static void GetList<T>(string? raw, List<T> list, Func<string, T?> converter, T defaultValue)
    {
        list.Clear();
        if (string.IsNullOrEmpty(raw))
            return;
        foreach (string item in raw.Split(';'))
            list.Add(item != "" && converter(item) is { } value ? value : defaultValue);
    }

    /// <summary>The last element serves every index behind it.</summary>
    public static T GetValueByIndex<T>(List<T> list, int index, T defaultValue) =>
        list.Count == 0 ? defaultValue : list[Math.Min(index, list.Count - 1)];

    /// <summary>Fills the list with the raw values that a script's array holds; a gap is 0.</summary>
    public static void GetListLFloat(TableHandle table, List<LFloat> list)
    {
        list.Clear();
        for (int i = 1; i <= table.Length; i++)
            list.Add(LFloat.FromRaw(Convert.ToInt64(table[i], CultureInfo.InvariantCulture)));
    }
}
