/// <summary>One file of a list.</summary>
public class VersionFileInfo
{
    /// <summary>The folder of the list that names it.</summary>
    public string path = "";
    public string name = "";
    public long len;

    /// <summary>In lower-case hexadecimal digits; empty for a file that may be any.</summary>
    public string md5 = "";

    /// <summary>Where it lies below the game's folder, and below the server's.</summary>
    public string AssetPath => FilePathUtil.CombinePath(path, name);

    public override string ToString() => $"{AssetPath},{len},{md5}";
}
