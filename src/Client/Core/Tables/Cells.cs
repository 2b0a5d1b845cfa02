using System.Globalization;
using Engine;
using Lockstep.Math;
using Lua;

/// <summary>Parses cells of design tables that hold several values in one text.</summary>
public static class Cells
{
    // Converters for GetList.
    public static readonly Func<string, float> ToFloat = text => float.Parse(text, CultureInfo.InvariantCulture);
    public static readonly Func<string, int> ToInt = text => int.Parse(text, CultureInfo.InvariantCulture);
    public static readonly Func<string, string> ToStr = text => text;

    /// <summary>Whether a value is a whole number, of any width, with or without a sign.</summary>
    public static bool IsInteger(object? value) =>
        value is sbyte or byte or short or ushort or int or uint or long or ulong;

    public static bool IsFloat(object? value) => value is float or double or decimal;

    public static bool IsNumeric(object? value) => IsInteger(value) || IsFloat(value);

    /// <summary>A single number sets all three components; with two numbers, z is 1.</summary>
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

    /// <summary>
    /// Fills the list with the converted items of a semicolon-separated text. Skips empty items and nulls.
    /// </summary>
    public static void GetList<T>(string? raw, List<T> list, Func<string, T?> converter)
    {
        list.Clear();
        foreach (string item in (raw ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            if (converter(item) is { } value)
                list.Add(value);
        }
    }

    /// <summary>
    /// Fills the list with a semicolon-separated text's items; <paramref name="defaultValue"/> replaces empty ones and
    /// nulls.
    /// </summary>
    public static void GetList<T>(string? raw, List<T> list, Func<string, T?> converter, T defaultValue)
    {
        list.Clear();
        if (string.IsNullOrEmpty(raw))
            return;
        foreach (string item in raw.Split(';'))
            list.Add(item != "" && converter(item) is { } value ? value : defaultValue);
    }

    /// <summary>An index past the end gives the last element, an empty list <paramref name="defaultValue"/>.</summary>
    public static T GetValueByIndex<T>(List<T> list, int index, T defaultValue) =>
        list.Count == 0 ? defaultValue : list[Math.Min(index, list.Count - 1)];

    /// <summary>Fills the list from a script's array of raw fixed-point values; a gap gives 0.</summary>
    public static void GetListLFloat(TableHandle table, List<LFloat> list)
    {
        list.Clear();
        for (int i = 1; i <= table.Length; i++)
            list.Add(LFloat.FromRaw(Convert.ToInt64(table[i], CultureInfo.InvariantCulture)));
    }
}
