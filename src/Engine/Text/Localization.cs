using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Texts by key in the player's language. The source has a line for each: <c>KEY = text</c>, where <c>\n</c> begins a new
/// line; lines that begin with <c>//</c> are comments.
/// </summary>
public sealed partial class Localization
{
    private const int MaxFilledLength = 1 << 20;

    private readonly Dictionary<string, string> texts = [];
    private readonly HashSet<string> missing = [];
    private string language = "";

    /// <summary>Raised after texts were loaded or replaced.</summary>
    public event Action? Changed;

    /// <summary>Hands over the source for a language's name; null when there is none.</summary>
    public Func<string, byte[]?>? Source { get; set; }

    /// <summary>Names the source in the log.</summary>
    public string Origin { get; set; } = "Texts";

    /// <summary>True after texts were loaded. Set it to false to load the same language again.</summary>
    public bool IsLoaded { get; set; }

    public string Language
    {
        get => language;
        set
        {
            if (IsLoaded && language == value)
                return;
            language = value;
            if (Source?.Invoke(value) is { } source)
                Load(source);
            else
                Log.Warning($"There are no texts for the language \"{value}\"");
        }
    }

    /// <summary>
    /// The text of a key. Anything else shows as it is, also a key without a text, which authors hear of once.
    /// </summary>
    public string Get(string key)
    {
        if (texts.TryGetValue(key, out string? text))
            return text;
        if (IsLoaded && Key().IsMatch(key) && missing.Add(key))
            Log.Warning($"{Origin}: there is no text with the key {key}");
        return key;
    }

    /// <summary>The text of a key with these values in the places of <c>{0}</c>, <c>{1}</c>; they may be keys themselves.</summary>
    public string Get(string key, params object[] values) =>
        values.Length == 0
            ? Get(key)
            : Fill(key, Get(key), Array.ConvertAll(values, value => value is string text ? Get(text) : value));

    /// <summary>
    /// Puts values in the places of <c>{0}</c>, <c>{1}</c>. A text with a broken place, or one that would become very
    /// long, stays as it is.
    /// </summary>
    /// <param name="name">Names the text in the log.</param>
    public static string Fill(string name, string text, params object[] values)
    {
        try
        {
            if (ManyDigits().IsMatch(text))
                throw new FormatException("A number would have too many digits");
            return new StringBuilder(0, MaxFilledLength).AppendFormat(text, values).ToString();
        }
        catch (Exception exception) when (exception is FormatException or ArgumentOutOfRangeException)
        {
            Log.Warning($"The text {name} can't be filled in: {exception.Message}");
            return text;
        }
    }

    public bool Has(string key) => texts.ContainsKey(key);

    /// <summary>Replaces all texts.</summary>
    public void Load(byte[] source)
    {
        texts.Clear();
        missing.Clear();
        int number = 0;
        foreach (ReadOnlySpan<char> line in Encoding.UTF8.GetString(source).AsSpan().EnumerateLines())
        {
            number++;
            if (ReadLine(line.Trim('\uFEFF').Trim()) is { } fault)
                Log.Warning($"{Origin}, line {number}: {fault}");
        }
        IsLoaded = true;
        Changed?.Invoke();
    }

    /// <summary>Returns what is wrong with the line, if anything. The last text of a key counts.</summary>
    private string? ReadLine(ReadOnlySpan<char> line)
    {
        if (line.IsEmpty || line.StartsWith("//"))
            return null;
        int equals = line.IndexOf('=');
        if (equals <= 0)
            return "expected KEY = text";
        string key = line[..equals].Trim().ToString();
        bool isNew = !texts.ContainsKey(key);
        texts[key] = line[(equals + 1)..].Trim().ToString().Replace("\\n", "\n");
        return isNew ? null : $"there is another text with the key {key}";
    }

    /// <summary>Keys are written in capitals, and have at least two parts.</summary>
    [GeneratedRegex("^[A-Z0-9]+(_[A-Z0-9]+)+$")]
    private static partial Regex Key();

    [GeneratedRegex(@"\{[^{}:]*:[A-Za-z]\d{3}")]
    private static partial Regex ManyDigits();
}
