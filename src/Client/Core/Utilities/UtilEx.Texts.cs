/*
 * Turns numbers, bytes, dictionaries and JSON into text for displays and the log, and reaches the
 * script machine through LuaManager.Instance. The three number converters share Known, each with
 * its own array and format. Without a script machine, the stack dump returns null, whereas making
 * a table throws.
 */
using Engine;
using KvPackSystem;
using Lua;

public static partial class UtilEx
{
    /// <summary>
    /// One more than 100, because both 0 and 100 have a slot.
    /// </summary>
    private const int SmallNumbers = 101;
    private const int ShortestHexText = 32;
    private const int LongestLogText = 10000;

    // Texts that displays need again and again, each made when it is first asked for.
    private static readonly string?[] intToStr_0_To_100 = new string?[SmallNumbers];
    private static readonly string?[] intToStr_x0_To_x100 = new string?[SmallNumbers];
    private static readonly string?[] intToStr_0P_To_100P = new string?[SmallNumbers];

    public static string ConvertIntToStringNoGC_0_To_100(int v) => Known(intToStr_0_To_100, v, n => $"{n}");

    public static string ConvertIntToStringNoGC_x0_To_x100(int v) => Known(intToStr_x0_To_x100, v, n => $"x{n}");

    public static string ConvertIntToStringNoGC_0P_To_100P(int v) => Known(intToStr_0P_To_100P, v, n => $"{n}%");

    /// <summary>
    /// Each byte gives two digits, so fewer than 16 bytes get zeros in front: the single byte 10
    /// becomes thirty zeros and "0a". Longer input isn't cut.
    /// </summary>
    public static string toHexString(byte[] bytes) => Convert.ToHexStringLower(bytes).PadLeft(ShortestHexText, '0');

    public static bool ContainChinese(string text) => text.AsSpan().ContainsAnyInRange('一', '龻');

    /// <summary>Empty where plain messages aren't logged.</summary>
    public static string MakeDebugString<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> dictionary) =>
        Log.Enabled && Log.Filter >= LogLevel.Info
            ? $"{{{string.Join(',', dictionary.Select(entry => $"{entry.Key}={entry.Value}"))}}}"
            : "";

    /// <summary>Logs an object in pieces that every log can take.</summary>
    public static void PrintJsonObject(string header, JsonObject? json)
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
        // A text of 25000 characters gives three parts, of 10000, 10000 and 5000; only the last
        // can be shorter.
        string[] parts = [.. text.Chunk(LongestLogText).Select(part => new string(part))];
        Log.Info($"{header}, too large, split {parts.Length} parts:");
        for (int i = 0; i < parts.Length; i++)
            Log.Info($"----[PART{i + 1:D2}]:{parts[i]}");
    }

    /// <summary>Where the scripts are at this moment; null while none run.</summary>
    public static string? DumpLuaStack() =>
        LuaManager.Instance?.DoString<string>("return debug.traceback()", "LuaState");

    public static TableHandle NewLuaTable(int arrayCapacity, int hashCapacity) =>
        LuaManager.Instance?.NewTable(arrayCapacity, hashCapacity)
        ?? throw new InvalidOperationException("There is no script machine yet");

    public static void Swap<T>(ref T a, ref T b) => (a, b) = (b, a);

    private static string Known(string?[] texts, int number, Func<int, string> write)
    {
        // Numbers outside the array take the nearest end, so 250 reads as "100" and -5 as "0".
        number = Math.Clamp(number, 0, texts.Length - 1);
        // The slot is written only while null, so later calls return the same string.
        return texts[number] ??= write(number);
    }
}
