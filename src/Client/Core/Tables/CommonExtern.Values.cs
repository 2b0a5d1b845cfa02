using System.Globalization;

/// <summary>Reads script tables and free-form JSON by key, and gives values of the type that is asked for.</summary>
public static partial class CommonExtern
{
    private const int ScriptDigits = 15;

    // Conversions of untyped values. Null gives the type's default; a fraction is rounded to the nearest whole number,
    // a half to the even one; a value that can't be converted throws.

    private static int ToInt(object? value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);

    private static long ToLong(object? value) => Convert.ToInt64(value, CultureInfo.InvariantCulture);

    private static float ToFloat(object? value) => Convert.ToSingle(value, CultureInfo.InvariantCulture);

    private static bool ToBoolean(object? value) => Convert.ToBoolean(value, CultureInfo.InvariantCulture);

    private static string ToText(object? value) =>
        value is double number
            ? number.ToString("G" + ScriptDigits, CultureInfo.InvariantCulture)
            : Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>Casts a value to the wanted type, without any conversion.</summary>
    private static T Unwrap<T>(object? value, T absent) => value == null ? absent : (T)value;

    /// <summary>Converts the value of a key; an error names the key.</summary>
    private static T As<T>(string key, object? value, Func<object?, T> convert)
    {
        try
        {
            return convert(value);
        }
        catch (FormatException error)
        {
            throw new FormatException($"{key}: {error.Message}", error);
        }
        catch (OverflowException error)
        {
            throw new OverflowException($"{key}: {error.Message}", error);
        }
        catch (InvalidCastException error)
        {
            throw new InvalidCastException($"{key}: {error.Message}", error);
        }
    }
}
