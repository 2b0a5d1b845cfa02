/// <summary>One file in the list of a version.</summary>
public class VersionFileInfo
{
    /// <summary>Ours have fewer than a hundred files, and each line costs time at every start.</summary>
    private const int LongestList = 10_000;

    /// <summary>The folder of the list that contains the file.</summary>
    public string path = "";
    public string name = "";
    public long len;

    /// <summary>The MD5 hash in lower-case hexadecimal digits; empty if any content is accepted.</summary>
    public string md5 = "";

    /// <summary>The path relative to the game's folder, and to the server's.</summary>
    public string AssetPath => FilePathUtil.CombinePath(path, name);

    /// <summary>Reads the text of a list.</summary>
    /// <param name="path">The folder of the list.</param>
    /// <exception cref="FormatException">A line is invalid.</exception>
    /// <exception cref="InvalidDataException">The list is too long.</exception>
    internal static IEnumerable<VersionFileInfo> ReadList(string text, string path)
    {
        string[] lines = text.Split('\n', LongestList + 1, StringSplitOptions.RemoveEmptyEntries);
        return lines.Length <= LongestList
            ? lines.Where(static line => !string.IsNullOrWhiteSpace(line)).Select(line => Read(line, path))
            : throw new InvalidDataException($"the list names more than {LongestList} files");
    }

    /// <param name="line">A line of the list, such as "name|length|md5".</param>
    /// <param name="path">The folder of the list.</param>
    /// <exception cref="FormatException">The line is invalid.</exception>
    internal static VersionFileInfo Read(string line, string path)
    {
        string[] parts = line.TrimEnd('\r').Split('|');
        if (parts.Length < 3 || !long.TryParse(parts[1], out long length) || length < 0)
            throw new FormatException($"\"{line}\" is no line of a list");
        return new()
        {
            path = path,
            name = parts[0].Replace('\\', '/'), // As a list that was made on Windows may have it.
            len = length,
            md5 = parts[2],
        };
    }

    /// <summary>Whether a file exists and has the right length and hash.</summary>
    internal bool IsWhole(string file) =>
        File.Exists(file)
        && FilePathUtil.GetFileLen(file) == len
        && (md5 == "" || FilePathUtil.GetFileMD5(file) == md5);

    public override string ToString() => $"{AssetPath},{len},{md5}";
}
