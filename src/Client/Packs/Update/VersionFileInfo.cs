/// <summary>One file of a list.</summary>
public class VersionFileInfo
{
    /// <summary>The folder of the list that names it.</summary>
    public string path = "";
    public string name = "";
    public long len;

    /// <summary>In lower-case hexadecimal digits; empty for a file that may be any.</summary>
    public string md5 = "";

    /// <summary>Where the file lies below the game's folder, and below the server's.</summary>
    public string AssetPath => FilePathUtil.CombinePath(path, name);

    /// <param name="line">As it stands in a list.</param>
    /// <param name="path">The folder of the list.</param>
    /// <exception cref="FormatException">It is no line of a list.</exception>
    internal static VersionFileInfo Read(string line, string path)
    {
        string[] parts = line.TrimEnd('\r').Split('|');
        if (parts.Length < 3 || !long.TryParse(parts[1], out long length) || length < 0)
            throw new FormatException($"\"{line}\" is no line of a list");
        return new()
        {
            path = path,
            name = parts[0],
            len = length,
            md5 = parts[2],
        };
    }

    /// <summary>Whether a file is there and as it should be.</summary>
    internal bool IsWhole(string file) =>
        File.Exists(file)
        && FilePathUtil.GetFileLen(file) == len
        && (md5 == "" || FilePathUtil.GetFileMD5(file) == md5);

    public override string ToString() => $"{AssetPath},{len},{md5}";
}
