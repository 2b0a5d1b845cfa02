/*
 * Fills an object by reflection from a small part of YAML, one line at a time. Read makes the
 * record and passes each line to ReadLine, which skips it, adds it to the open list or hands its
 * key and value to Set. Set finds the property with that name and converts the text to the
 * property's type. Besides the record, two things carry over between lines: the keys already met
 * and the list still open for dashed lines, so the order of lines matters.
 */
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.RegularExpressions;

/// <summary>
/// Reads a record out of as much YAML as that takes: keys with a text, a whole number, a switch or a list of texts. What the
/// file leaves out stays as the record is made; whatever the record doesn't know is an error.
/// </summary>
internal sealed partial class YamlRecord
{
    /// <summary>
    /// Spaces in these two fragments are only layout, because the patterns that embed them ignore
    /// white space. That is also why the # has to be escaped.
    /// </summary>
    private const string Quoted = """ "(?:[^"\\]|\\.)*" | '(?:[^']|'')*' """;
    private const string Comment = """ (?: (?<=\s|^) \# .* )? $ """;

    private readonly object record;
    private readonly HashSet<string> known = [];

    /// <summary>What the lines with a dash go into.</summary>
    private List<string>? list;

    private YamlRecord(object record) => this.record = record;

    /// <exception cref="InvalidDataException">Names the line that can't be used.</exception>
    public static T Read<T>(string text, string fileName)
        where T : class, new()
    {
        var reader = new YamlRecord(new T());
        string[] lines = text.TrimStart('\uFEFF').ReplaceLineEndings("\n").Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            // Only these two exception types gain the file name and line number; others pass
            // through as they are.
            try
            {
                reader.ReadLine(lines[i]);
            }
            catch (Exception exception) when (exception is FormatException or JsonException)
            {
                throw new InvalidDataException($"{fileName}, line {i + 1}: {exception.Message}", exception);
            }
        }
        return (T)reader.record;
    }

    private void ReadLine(string line)
    {
        // Tested first, so blank lines and comments between dashed lines don't close the list.
        if (Nothing().IsMatch(line))
            return;
        if (list != null && Item().Match(line) is { Success: true } item)
            list.Add(ReadText(item.Groups["value"].Value));
        else if (Entry().Match(line) is { Success: true } entry)
            Set(entry.Groups["key"].Value, entry.Groups["value"].Value);
        else
            throw new FormatException($"expected \"key: value\", found \"{line}\"");
    }

    private void Set(string key, string written)
    {
        PropertyInfo property =
            record.GetType().GetProperty(key) ?? throw new FormatException($"there is no setting \"{key}\"");
        if (!known.Add(key))
            throw new FormatException($"\"{key}\" comes twice");
        // Each new key replaces the open list, so a dashed line after a number or switch is an
        // error. The record receives this same list object, which is why items added by later
        // lines reach it without another SetValue.
        list = property.PropertyType == typeof(List<string>) ? ReadList(written) : null;
        property.SetValue(record, list ?? ReadValue(ReadText(written), property.PropertyType));
    }

    private static object ReadValue(string text, Type type)
    {
        if (type == typeof(string))
            return text;
        // A key without a value, or with ~, sets 0 or false here, even if the record was made with
        // another value.
        if (text == "")
            return Activator.CreateInstance(type)!;
        if (type == typeof(int))
            return int.TryParse(text, CultureInfo.InvariantCulture, out int number)
                ? number
                : throw new FormatException($"expected a whole number, found \"{text}\"");
        // Every type but string and int ends up here, so a record's other single values must be
        // bool.
        return text.ToLowerInvariant() switch
        {
            "true" or "yes" or "on" or "y" => true,
            "false" or "no" or "off" or "n" => false,
            _ => throw new FormatException($"expected true or false, found \"{text}\""),
        };
    }

    /// <summary>In brackets, or in the lines that follow.</summary>
    private static List<string> ReadList(string written)
    {
        if (Nothing().IsMatch(written))
            return [];
        // The group matches once per item, so its captures are the items: [a, "b, c"] gives two, a
        // and b, c.
        Match match = Brackets().Match(written);
        return match.Success
            ? [.. match.Groups["item"].Captures.Select(item => ReadText(item.Value))]
            : throw new FormatException($"expected a list, found \"{written.Trim()}\"");
    }

    private static string ReadText(string written)
    {
        Match match = Text().Match(written);
        string text = match.Success
            ? match.Groups["text"].Value.TrimEnd()
            : throw new FormatException($"expected a plain text, found \"{written.Trim()}\"");
        // The quotes are still on the text here, so a quoted "null" stays a word while a bare null
        // becomes empty. In single quotes, 'it''s' gives it's.
        return text switch
        {
            ['"', ..] => JsonSerializer.Deserialize<string>(text)!,
            ['\'', ..] => text[1..^1].Replace("''", "'"),
            "~" or "null" => "",
            _ => text,
        };
    }

    [GeneratedRegex("""^\s*(\#.*)?$|^---\s*$""")]
    private static partial Regex Nothing();

    [GeneratedRegex("""^(?<key>\w+)\s*:(?=\s|$)(?<value>.*)$""")]
    private static partial Regex Entry();

    [GeneratedRegex("""^\s*-(?=\s)(?<value>.*)$""")]
    private static partial Regex Item();

    /// <summary>
    /// A plain text ends before a # that follows white space: a #b gives a, but a#b stays whole. A
    /// colon before white space makes the match fail, while 12:30 passes.
    /// </summary>
    [GeneratedRegex(
        $$"""^ \s* (?<text> {{Quoted}} | (?: (?![-?:]\s) [^\s,\[\]{}\#&*!|>'"%@`] (?: (?! \s\# | :\s | :$ ) . )* )? ) \s* {{Comment}}""",
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex Text();

    [GeneratedRegex(
        $$"""^ \s* \[ \s* (?: (?<item> {{Quoted}} | [^\s,\[\]{}\#&*!|>'"%@`] [^,\[\]{}]* ) \s* (?: , \s* | (?=\]) ) )* \] \s* {{Comment}}""",
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex Brackets();
}
