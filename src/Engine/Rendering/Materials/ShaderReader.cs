/*
 * Turns the text of a shader file into a Shader. Read cuts the text at the first line of dashes:
 * lines above it go one by one to TryRead, which fills a Draft and hands words that are no setting
 * to TryReadProperty, and lines below it become code through Part. The helpers only answer false
 * for what they can't understand, and Read turns that into an exception, since it alone knows the
 * line number. Nothing is kept between calls.
 */
namespace Engine;

/// <summary>
/// Reads a shader file: lines of a word and its values, then code below a line of dashes. docs/shaders.md describes both.
/// </summary>
public static class ShaderReader
{
    private const string Divider = "---";
    private const string VertexDivider = "--- vertex";

    /// <summary>
    /// These names are compared by exact case, as are the setting words in TryRead, while enum
    /// words may have any case.
    /// </summary>
    private static readonly Dictionary<string, int> Queues = new()
    {
        ["background"] = Shader.Background,
        ["geometry"] = Shader.Geometry,
        ["cutout"] = Shader.Cutout,
        ["sky"] = Shader.Sky,
        ["transparent"] = Shader.Transparent,
        ["overlay"] = Shader.Overlay,
    };

    /// <summary>
    /// Collects the settings line by line, because those of a Shader can be set only while it is
    /// created. Read copies each value over, so the defaults here win over those in Shader and have
    /// to stay equal to them.
    /// </summary>
    private sealed class Draft
    {
        public ShaderKind Kind { get; set; }
        public int Queue { get; set; } = Shader.Geometry;
        public BlendMode Blend { get; set; }
        public bool WritesDepth { get; set; } = true;
        public bool TestsDepth { get; set; } = true;
        public bool IsTwoSided { get; set; }
        public bool IsCutout { get; set; }
        public bool DrawsOnce { get; set; }
        public Dictionary<string, string> Tags { get; } = [];
        public Dictionary<string, ShaderProperty> Properties { get; } = [];
    }

    /// <summary>Throws <see cref="InvalidDataException"/> with the line that can't be understood.</summary>
    public static Shader Read(string name, string text)
    {
        string[] lines = text.ReplaceLineEndings("\n").Split('\n');
        // The vertex divider starts with the same dashes, so if it comes first, both indices are
        // equal and the whole rest of the file is vertex code.
        int divider = Array.FindIndex(lines, line => line.StartsWith(Divider));
        int vertexDivider = Array.FindIndex(lines, line => line.StartsWith(VertexDivider));
        if (divider < 0)
            throw new InvalidDataException($"Shader {name}: a line of dashes between properties and code is missing");
        var draft = new Draft();
        for (int i = 0; i < divider; i++)
        {
            // Everything from a # on is a comment, so a blank or commented line leaves no words
            // and is skipped. Only spaces separate words.
            string[] words = lines[i].Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && !TryRead(draft, words[0], words.AsSpan(1)))
                throw new InvalidDataException($"Shader {name}, line {i + 1}: can't understand \"{lines[i].Trim()}\"");
        }
        return new(name)
        {
            Kind = draft.Kind,
            RenderQueue = draft.Queue,
            Blend = draft.Blend,
            WritesDepth = draft.WritesDepth,
            TestsDepth = draft.TestsDepth,
            IsTwoSided = draft.IsTwoSided,
            IsCutout = draft.IsCutout,
            DrawsOnce = draft.DrawsOnce,
            Tags = draft.Tags,
            Properties = draft.Properties,
            Code = Part(lines, divider, vertexDivider),
            VertexCode = Part(lines, vertexDivider, -1),
        };
    }

    /// <summary>The lines between two dividers, after blank lines that keep the compiler's line numbers.</summary>
    private static string Part(string[] lines, int divider, int next)
    {
        // There is no such section, or the first divider is already the vertex one and no surface
        // code precedes it.
        if (divider < 0 || divider == next)
            return "";
        int end = next > divider ? next : lines.Length;
        return new string('\n', divider + 1) + string.Join('\n', lines[(divider + 1)..end]);
    }

    /// <summary>
    /// A setting whose values don't fit its pattern also ends up in the default case, where its
    /// word names no property kind, so the line is refused. When a setting is repeated, the last
    /// one wins.
    /// </summary>
    private static bool TryRead(Draft draft, string word, ReadOnlySpan<string> values)
    {
        switch (word)
        {
            case "kind" when values is [var kind] && TryEnum(kind, out ShaderKind known):
                draft.Kind = known;
                return true;
            case "queue" when values is [var queue] && TryQueue(queue, out int number):
                draft.Queue = number;
                return true;
            case "blend" when values is [var blend] && TryEnum(blend, out BlendMode mode):
                draft.Blend = mode;
                return true;
            // Both forms stop depth writes; "test" still lets nearer things hide the piece, "none"
            // doesn't.
            case "depth" when values is ["test" or "none"]:
                draft.WritesDepth = false;
                draft.TestsDepth = values[0] == "test";
                return true;
            case "sides" when values is ["both"]:
                return draft.IsTwoSided = true;
            case "cutout" when values.IsEmpty:
                return draft.IsCutout = true;
            case "once" when values.IsEmpty:
                return draft.DrawsOnce = true;
            case "tag" when values is [var tag, var value]:
                draft.Tags[tag] = value;
                return true;
            default:
                return TryReadProperty(draft, word, values);
        }
    }

    /// <summary>
    /// Reads a kind, a name and up to as many default numbers as the kind takes. A repeated name
    /// replaces the earlier property.
    /// </summary>
    private static bool TryReadProperty(Draft draft, string word, ReadOnlySpan<string> values)
    {
        if (values.IsEmpty || !TryEnum(word, out ShaderPropertyKind kind) || !IsName(values[0]))
            return false;
        // Numbers left out of a colour count as 1: "color tint 0.2 0.5" gives (0.2, 0.5, 1, 1),
        // which is opaque.
        Span<float> numbers = stackalloc float[4];
        if (kind == ShaderPropertyKind.Color)
            numbers.Fill(1f);
        int wanted = kind switch
        {
            ShaderPropertyKind.Texture or ShaderPropertyKind.Keyword => 0,
            ShaderPropertyKind.Float => 1,
            _ => 4,
        };
        // Also keeps the loop below within the four numbers. Textures and keywords take none, so a
        // number after their name makes the line fail.
        if (values.Length - 1 > wanted)
            return false;
        for (int i = 1; i < values.Length; i++)
        {
            if (!float.TryParse(values[i], out numbers[i - 1]))
                return false;
        }
        var start = new ShaderValue(new Vector4(numbers[0], numbers[1], numbers[2], numbers[3]));
        draft.Properties[values[0]] = new(kind, start);
        return true;
    }

    /// <summary>
    /// The text must not be empty; words from Read never are, as it drops empty entries.
    /// </summary>
    private static bool IsName(string text) =>
        !char.IsAsciiDigit(text[0]) && text.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_');

    /// <summary>
    /// Enum.TryParse accepts digits too, and would turn "7" into a value that the enum doesn't
    /// define, hence the check for a letter first.
    /// </summary>
    private static bool TryEnum<T>(string word, out T value)
        where T : struct, Enum
    {
        value = default;
        return char.IsAsciiLetter(word[0]) && Enum.TryParse(word, ignoreCase: true, out value);
    }

    /// <summary>A queue's name or number, with a distance from it: "transparent+10".</summary>
    private static bool TryQueue(string text, out int queue)
    {
        // The search starts at the second character, so that the sign of a negative number isn't
        // taken for a distance.
        int sign = text.IndexOfAny(['+', '-'], 1);
        string name = sign < 0 ? text : text[..sign];
        int distance = 0;
        if (!Queues.TryGetValue(name, out queue) && !int.TryParse(name, out queue))
            return false;
        // The sign is parsed along with the digits: "transparent+10" gives 3000 + 10 = 3010, and
        // "geometry-5" gives 2000 - 5 = 1995.
        if (sign >= 0 && !int.TryParse(text.AsSpan(sign), out distance))
            return false;
        queue += distance;
        return true;
    }
}
