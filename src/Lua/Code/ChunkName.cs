namespace Lua;

/// <summary>
/// The name of a source, in bytes: "@" and a file name, "=" and any text, or the source text itself.
/// </summary>
internal sealed class ChunkName(string source)
{
    private const int LongestName = 52;

    public LuaString Source { get; } = new(source);

    /// <summary>The short form that error messages show.</summary>
    public string Display { get; } = new LuaString(Shorten(source)).ToString();

    private static string Shorten(string source)
    {
        if (source.StartsWith('='))
            return source.Length > 60 ? source[1..60] : source[1..];
        if (source.StartsWith('@'))
        {
            string file = source[1..];
            return file.Length > LongestName ? "..." + file[^LongestName..] : file;
        }
        int lineEnd = source.AsSpan().IndexOfAny('\n', '\r');
        string line = lineEnd < 0 ? source : source[..lineEnd];
        const int LongestLine = 43;
        if (line.Length > LongestLine)
            return $"[string \"{line[..LongestLine]}...\"]";
        return lineEnd < 0 ? $"[string \"{line}\"]" : $"[string \"{line}...\"]";
    }
}
