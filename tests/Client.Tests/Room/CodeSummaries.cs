/*
 * Finds the summaries of types and fields by searching the source text with regular expressions,
 * as reflection knows no comments. Of looks only into files named after the type, while Describe
 * falls back to the other files and also tells the path. Both pass the comment to Read, which
 * strips its markup or follows an inheritdoc back into Find. Where nothing matches, the summary is
 * empty.
 */
using System.Reflection;
using System.Text.RegularExpressions;

/// <summary>The summaries above types and fields, as plain sentences. Each type has a file with its name.</summary>
public sealed partial class CodeSummaries(string folder)
{
    /// <summary>
    /// Several folders may have a file of the same name, which a lookup allows. A name without a
    /// file gives an empty sequence, not an exception.
    /// </summary>
    private readonly ILookup<string, string> files = Directory
        .EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
        .ToLookup(static file => Path.GetFileNameWithoutExtension(file));

    public string Of(Type type) => Find(type.Name, $@"\b(?:class|interface) {type.Name}\b");

    public string Of(FieldInfo field) => Find(field.DeclaringType!.Name, $@"^ +public [^\n(]*\b{field.Name}(?: =|;)");

    /// <summary>A type's summary and its file, or its folder where it has several. Finds nested types, too.</summary>
    public (string? Path, string Summary) Describe(Type type)
    {
        // "Room.Outer+Inner" gives "Outer", whose file is searched first.
        string outermost = type.FullName!.Split('.')[^1].Split('+')[0];
        // The comment is optional here, unlike in Find, so a type without a summary still gets its
        // path.
        var declaration = new Regex(
            $@"((?:^ *///[^\n]*\n)*)(?:^ *\[[^\n]*\n)*^ *public [^\n;(]*\b(?:class|struct|interface|enum|record) {type.Name}\b",
            RegexOptions.Multiline
        );
        // Tiny types may be in the file of a related one.
        ILookup<bool, string> candidates = files
            .OrderBy(static file => file.Key, StringComparer.Ordinal)
            .SelectMany(file => file.Select(path => (IsOwn: file.Key.Split('.')[0] == outermost, path)))
            .ToLookup(static file => file.IsOwn, static file => file.path);
        (string Path, Match Match)[] found = Search(candidates[true]);
        if (found.Length == 0)
            found = Search(candidates[false]);
        if (found.Length == 0)
            return (null, "");
        // Player.cs and Player.Moves.cs both count as Player's own. In ordinal order Player.cs
        // comes first and is chosen; without it, the folder stands for the several files.
        string path =
            found.Length == 1 || Path.GetFileNameWithoutExtension(found[0].Path) == outermost
                ? found[0].Path
                : Path.GetDirectoryName(found[0].Path)!;
        return (
            Path.GetRelativePath(Sources.PathOf(""), path).Replace('\\', '/'),
            found.Select(part => Read(part.Match.Groups[1].Value)).FirstOrDefault(static text => text != "", "")
        );

        (string, Match)[] Search(IEnumerable<string> paths) =>
            [
                .. paths
                    .Select(path => (path, declaration.Match(File.ReadAllText(path))))
                    .Where(static part => part.Item2.Success),
            ];
    }

    /// <param name="declaration">What follows the comment, perhaps after attributes.</param>
    private string Find(string file, string declaration)
    {
        foreach (string source in files[file].Select(File.ReadAllText))
        {
            // The pattern has its own line start, so the one that Of gives is cut off: "^ +public"
            // becomes "public".
            Match match = Regex.Match(
                source,
                @"((?:^ *///[^\n]*\n)+)(?:^ *\[[^\n]*\n)*^[^\n]*" + declaration.TrimStart('^', ' ', '+'),
                RegexOptions.Multiline
            );
            if (match.Success)
                return Read(match.Groups[1].Value);
        }
        return "";
    }

    private string Read(string comment)
    {
        Match source = Inherited().Match(comment);
        if (source.Success)
            return source.Groups["member"] is { Success: true } member
                ? Find(source.Groups["type"].Value, $@"\b{member.Value}\b")
                : Find(source.Groups["type"].Value, $@"\bclass {source.Groups["type"].Value}\b");
        // The slashes are found only at line starts, so they have to go before Gaps joins the
        // lines. A reference to Player.Move(int) becomes Move in backticks.
        string text = Slashes().Replace(comment, " ");
        text = Code().Replace(References().Replace(text, "`$1`"), "`$1`");
        return Gaps().Replace(Summary().Match(text).Groups[1].Value, " ").Trim();
    }

    /// <summary>
    /// Takes a type with at most one member after it.
    /// </summary>
    [GeneratedRegex(@"<inheritdoc cref=""(?<type>\w+)(?:\.(?<member>\w+))?""/>")]
    private static partial Regex Inherited();

    [GeneratedRegex(@"^ *///", RegexOptions.Multiline)]
    private static partial Regex Slashes();

    [GeneratedRegex(@"<see cref=""(?:\w+\.)*(\w+)[^""]*""/>")]
    private static partial Regex References();

    [GeneratedRegex("<c>(.*?)</c>")]
    private static partial Regex Code();

    /// <summary>
    /// Singleline lets the dot match line breaks, as a summary may span several lines.
    /// </summary>
    [GeneratedRegex(@"<summary>(.*)</summary>", RegexOptions.Singleline)]
    private static partial Regex Summary();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Gaps();
}
