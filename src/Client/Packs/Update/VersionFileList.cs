using System.Diagnostics;
using Engine;
using KvPackSystem;

/// <summary>A list of the files that updates can change: the game's own, or the server's.</summary>
public class VersionFileList : WebRequestFile
{
    private const string TextExtension = ".txt";
    private const string ZipExtension = ".zip";

    /// <summary>Paths must also fit below the player's folder and that of a download.</summary>
    private const int LongestPath = 200;

    internal static readonly string ScenePath = Path.Combine(Const.PlatformName, "scene", "scene.txt");

    /// <summary>The lists that each version has.</summary>
    internal static readonly string[] Paths = [Const.VersionFilelistFile, ScenePath];

    // There are separate packs of scripts for 32 and 64 bits. This is the one that this machine doesn't need.
    private static readonly string otherScripts =
        (Environment.Is64BitProcess ? "lua" : "lua64") + AssetBundleConst.ABExt;

    /// <summary>Whether the server's lists are zip archives.</summary>
    public static bool zipMode = true;

    private readonly long startTime = Stopwatch.GetTimestamp();
    private readonly HashSet<string> names = [];
    private readonly HashSet<string> places = new(StringComparer.OrdinalIgnoreCase); // As Windows compares names.
    private readonly List<VersionFileInfo> refused = [];

    public readonly List<VersionFileInfo> versionFileInfoList = [];

    /// <summary>Reads the local list: the one that was fetched last, or else the build's.</summary>
    public VersionFileList(string path)
        : this(path, File.Exists(Path.Combine(ResourcePathUtil.PersistentPath, path))) { }

    /// <param name="isFetched">Whether to read the list that was fetched, or the build's.</param>
    internal VersionFileList(string path, bool isFetched)
    {
        this.path = path;
        isLocal = true;
        string folder = isFetched ? ResourcePathUtil.PersistentPath : ResourcePathUtil.StreamingPath;
        Init(ResourcePathUtil.GetAbsoluteUri(Path.Combine(folder, path)));
    }

    /// <summary>Starts to request the server's list.</summary>
    /// <param name="first">A file that comes before those of the list, and instead of one with the same name.</param>
    public VersionFileList(string path, string remoteUrl, VersionFileInfo? first = null)
    {
        this.path = zipMode ? path.Replace(TextExtension, ZipExtension) : path;
        AddVersionFile(first);
        Init(ResourceUpdaterHelper.GetTimeStampUrlFormat(ResourceUtil.CombineUrl(remoteUrl, this.path)));
    }

    /// <summary>The path of the list itself, where <see cref="WebRequestFile.path"/> may be its archive.</summary>
    internal string TextPath => path.Replace(ZipExtension, TextExtension);

    /// <summary>
    /// Skips packs for other machines, and refuses files outside of the game's folder and the player's photos. Of several
    /// names of one file, the first counts.
    /// </summary>
    public void AddVersionFile(VersionFileInfo? file)
    {
        if (file == null || file.name.Contains(otherScripts, StringComparison.Ordinal))
            return;
        string home = ResourcePathUtil.PersistentPath;
        string? place = FilePathUtil.FindInside(home, file.AssetPath);
        if (place == null || file.AssetPath.Length > LongestPath || !new UpdateFolder(home).MayHold(place))
            refused.Add(file);
        else if (names.Add(file.name) && places.Add(place))
            versionFileInfoList.Add(file);
    }

    /// <summary>Writes the server's list to a folder, if it was received.</summary>
    public void SaveToLocal(string folder)
    {
        if (!exist || isLocal)
            return;
        string target = Path.Combine(folder, TextPath);
        FilePathUtil.CheckFolder(Path.GetDirectoryName(target)!);
        File.WriteAllText(target, fileContent);
    }

    protected override void ProcessContent()
    {
        if (!isLocal && zipMode)
            fileContent = Unpack();
        long start = Stopwatch.GetTimestamp();
        foreach (VersionFileInfo file in VersionFileInfo.ReadList(fileContent, pathName))
            AddVersionFile(file);
        if (refused.Count > 0)
            Log.Warning(
                $"The list {path} names {refused.Count} files that aren't the game's, such as \"{refused[0]}\""
            );
        Log.Info(
            $"----- VersionFileList loadtxt file {path}, {pathName} cost time：{SecondsSince(start)}s, "
                + $"{SecondsSince(startTime)}s, isLocal:{isLocal}"
        );
    }

    private static double SecondsSince(long start) => Stopwatch.GetElapsedTime(start).TotalSeconds;

    private string Unpack()
    {
        byte[] text = ZipHelper.Entry2Buffer(new MemoryStream(fileBytes), Path.GetFileName(TextPath), null);
        return text.Length > 0 ? ToText(text) : throw new InvalidDataException("it holds no list");
    }
}
