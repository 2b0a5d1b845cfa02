using System.Reflection;
using System.Text.RegularExpressions;

/// <summary>The summaries above types and fields, as plain sentences. Each type has a file with its name.</summary>
public sealed partial class CodeSummaries(string folder)
{
    private readonly ILookup<string, string> files = Directory
        .EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
        .ToLookup(static file => Path.GetFileNameWithoutExtension(file));

    public string Of(Type type) => Find(type.Name, $@"\b(?:class|interface) {type.Name}\b");

    public string Of(FieldInfo field) => Find(field.DeclaringType!.Name, $@"^ +public [^\n(]*\b{field.Name}(?: =|;)");

    /// <param name="declaration">What follows the comment, perhaps after attributes.</param>
    private string Find(string file, string declaration)
    {
        foreach (string source in files[file].Select(File.ReadAllText))
        {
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
        string text = Slashes().Replace(comment, " ");
        text = References().Replace(text, "`$1`");
        return Gaps().Replace(Summary().Match(text).Groups[1].Value, " ").Trim();
    }

    [GeneratedRegex(@"<inheritdoc cref=""(?<type>\w+)(?:\.(?<member>\w+))?""/>")]
    private static partial Regex Inherited();

    [GeneratedRegex(@"^ *///", RegexOptions.Multiline)]
    private static partial Regex Slashes();

    [GeneratedRegex(@"<see cref=""(?:\w+\.)*(\w+)""/>")]
    private static partial Regex References();

    [GeneratedRegex(@"<summary>(.*)</summary>", RegexOptions.Singleline)]
    private static partial Regex Summary();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Gaps();
}
