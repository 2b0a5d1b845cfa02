using System.Diagnostics;
using System.Text;
using Engine;
using KvPackSystem;

/// <summary>A list of the files that updates can change: the game's own, or the server's.</summary>
public class VersionFileList : WebRequestFile
{
    private const string TextExtension = ".txt";
    private const string ZipExtension = ".zip";

    // There are separate packs of scripts for 32 and 64 bits. This is the one that this machine doesn't need.
    private static readonly string otherScripts =
        (Environment.Is64BitProcess ? "lua" : "lua64") + AssetBundleConst.ABExt;

    /// <summary>Whether the server's lists are zip archives.</summary>
    public static bool zipMode = true;

    private readonly long startTime = Stopwatch.GetTimestamp();
    private readonly HashSet<string> names = [];

    public readonly List<VersionFileInfo> versionFileInfoList = [];

    /// <summary>Reads the local list: the one that was fetched last, or else the build's.</summary>
    public VersionFileList(string path)
    {
        this.path = path;
        isLocal = true;
        string fetched = Path.Combine(ResourcePathUtil.PersistentPath, path);
        string built = Path.Combine(ResourcePathUtil.StreamingPath, path);
        Init(ResourcePathUtil.GetAbsoluteUri(File.Exists(fetched) ? fetched : built));
    }

    /// <summary>Starts to request the server's list.</summary>
    /// <param name="first">A file that comes before those of the list, and instead of one with the same name.</param>
    public VersionFileList(string path, string remoteUrl, VersionFileInfo? first = null)
    {
        this.path = zipMode ? path.Replace(TextExtension, ZipExtension) : path;
        AddVersionFile(first);
        Init(ResourceUpdaterHelper.GetTimeStampUrlFormat(ResourceUtil.CombineUrl(remoteUrl, this.path)));
    }

    private string TextPath => path.Replace(ZipExtension, TextExtension);

    /// <summary>Skips packs for other machines, and refuses files outside of the game's folder.</summary>
    public void AddVersionFile(VersionFileInfo? file)
    {
        if (file == null || file.name.Contains(otherScripts, StringComparison.Ordinal))
            return;
        string home = ResourcePathUtil.PersistentPath;
        string? place = FilePathUtil.FindInside(home, file.AssetPath);
        if (place == null || new UpdateFolder(home).IsReserved(place))
            Log.Error($"The list {path} names a file that isn't the game's: {file}");
        else if (names.Add(file.name))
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
        foreach (string line in fileContent.Split('\n', StringSplitOptions.RemoveEmptyEntries))
            AddVersionFile(VersionFileInfo.Read(line, pathName));
        Log.Info(
            $"----- VersionFileList loadtxt file {path}, {pathName} cost time：{SecondsSince(start)}s, "
                + $"{SecondsSince(startTime)}s, isLocal:{isLocal}"
        );
    }

    private static double SecondsSince(long start) => Stopwatch.GetElapsedTime(start).TotalSeconds;

    private string Unpack()
    {
        byte[] text = ZipHelper.Entry2Buffer(new MemoryStream(fileBytes), Path.GetFileName(TextPath), null);
        return text.Length > 0 ? Encoding.UTF8.GetString(text) : throw new InvalidDataException("it holds no list");
    }
}
