using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using Engine;

/// <summary>Texts for people, logs and dumps.</summary>
public static class Texts
{
    private const int SmallNumbers = 101;
    private const int ShortestHexText = 32;
    private const int LongestLogText = 10000;

    // Caches of texts that displays show often, each created on first use.
    private static readonly string?[] numbers = new string?[SmallNumbers];
    private static readonly string?[] times = new string?[SmallNumbers];
    private static readonly string?[] percents = new string?[SmallNumbers];

    /// <summary>A number like "7". Those beyond 0 to 100 are shown as the nearest of these.</summary>
    public static string Small(int v) => Known(numbers, v, n => $"{n}");

    /// <summary>A count like "x7", from 0 to 100.</summary>
    public static string Times(int v) => Known(times, v, n => $"x{n}");

    /// <summary>A percentage like "7%", from 0 to 100.</summary>
    public static string Percent(int v) => Known(percents, v, n => $"{n}%");

    public static string ToHex(byte[] bytes) => Convert.ToHexStringLower(bytes).PadLeft(ShortestHexText, '0');

    public static bool ContainChinese(string text) => text.AsSpan().ContainsAnyInRange('一', '龻');

    /// <summary>Empty unless messages of the level Info are logged.</summary>
    public static string MakeDebugString<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> dictionary) =>
        Log.Enabled && Log.Filter >= LogLevel.Info
            ? $"{{{string.Join(',', dictionary.Select(entry => $"{entry.Key}={entry.Value}"))}}}"
            : "";

    /// <summary>Logs an object, in several parts if it is too long for one entry.</summary>
    public static void PrintJson(string header, JsonObject? json)
    {
        if (json == null)
        {
            Log.Info(header);
            return;
        }
        string text = json.ToString();
        if (text.Length <= LongestLogText)
        {
            Log.Info($"{header}:{text}");
            return;
        }
        string[] parts = [.. text.Chunk(LongestLogText).Select(part => new string(part))];
        Log.Info($"{header}, too large, split {parts.Length} parts:");
        for (int i = 0; i < parts.Length; i++)
            Log.Info($"----[PART{i + 1:D2}]:{parts[i]}");
    }

    public static bool IsNotEmpty([NotNullWhen(true)] string? text) => !string.IsNullOrEmpty(text);

    /// <summary>Decodes a part of the bytes.</summary>
    public static string GetSubString(byte[] bytes, int start, int length, Encoding encoding) =>
        encoding.GetString(bytes, start, length);

    public static string FirstCharToUpper(string text) => char.ToUpperInvariant(text[0]) + text[1..];

    /// <summary>Adds a formatted text to the dumps that clients compare.</summary>
    public static void sbLog(StringBuilder builder, string format, object? argument) =>
        builder.AppendFormat(CultureInfo.InvariantCulture, format, argument);

    private static string Known(string?[] texts, int number, Func<int, string> write)
    {
        number = Math.Clamp(number, 0, texts.Length - 1);
        return texts[number] ??= write(number);
    }
}
