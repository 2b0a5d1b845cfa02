using Engine;
using KvPackSystem;

/// <summary>The paths of the game's files. Of two copies, it chooses the installed or the fetched one.</summary>
public static class ResourcePathUtil
{
    /// <summary>The path of the settings in the editor.</summary>
    public const string ResourceConfigFile = "Assets/Korvane/KvPackSystem/ResourceConfig.asset";

    private const string Platform = "android";
    private const string InsidePackage = "jar:file://";

    private static readonly Dictionary<ResourceType, ResourceConfigData> configs = [];

    static ResourcePathUtil() => World.Changed += configs.Clear;

    /// <summary>
    /// The paths of sources by the names of their resources, for types with several source folders. Filled by an
    /// editor.
    /// </summary>
    public static Dictionary<string, string> resName2Path { get; } = [];

    /// <summary>The folder of the installed files.</summary>
    public static string StreamingPath => World.Current.Paths.Program;

    /// <summary>The folder of files that updates fetched.</summary>
    public static string PersistentPath => World.Current.Paths.PersistentData;

    public static string ConfigPath => Path.Combine(FilePathUtil.ClientRootPath, "GameResource/Config");

    /// <summary>
    /// Whether a file is in one of the game's own folders. Scripts and assets may read no others, or even ask whether
    /// they exist.
    /// </summary>
    internal static bool IsOurs(string file) =>
        FilePathUtil.FindInside(StreamingPath, file) != null || FilePathUtil.FindInside(PersistentPath, file) != null;

    /// <summary>Sets the folder of each type. If a type has several entries, the last one counts.</summary>
    public static void Init(ResourceConfig resourceConfig)
    {
        configs.Clear();
        foreach (ResourceConfigData data in resourceConfig.configs)
            configs[data.resType] = data;
    }

    /// <summary>Empty for a type without a folder of its own.</summary>
    public static string GetResFolderName(ResourceType type) => FindConfig(type)?.bundleFolder ?? "";

    /// <inheritdoc cref="GetResFolderName(ResourceType)"/>
    public static string GetResFolderName(Resource resource) => GetResFolderName(resource.type);

    public static string GetResAssetBundleName(Resource resource) =>
        (resource.resName + AssetBundleConst.ABExt).Replace(' ', '_').ToLowerInvariant();

    public static string GetMainResFullPath(Resource resource) =>
        GetResFullPath(Path.Combine(GetResFolderName(resource), GetResAssetBundleName(resource)), resource);

    /// <summary>Dependencies are in the same folder as the resource.</summary>
    public static string GetDependencyPath(string bundleName, Resource resource) =>
        GetResFullPath($"{GetResFolderName(resource)}/{bundleName}", resource);

    public static string GetResFullPath(string path, Resource resource) => GetResFullPath(path, resource.type);

    /// <inheritdoc cref="GetResPath"/>
    public static string GetResFullPath(string path, ResourceType type) => CheckPath(GetResPath(path, type));

    /// <summary>
    /// The path of the copy to load. A fetched copy is used only once the updater has found that the installed one
    /// isn't newer.
    /// </summary>
    public static string GetResPath(string path, ResourceType type)
    {
        string fetched = Path.Combine(PersistentPath, Platform, CheckLocalPathSeparator(path));
        bool isBuildNewer = Living<ResourceUpdater>.Instance?.streamingVersionNewer ?? true;
        return !isBuildNewer && IsOurs(fetched) && File.Exists(fetched)
            ? fetched
            : Path.Combine(StreamingPath, Platform, path);
    }

    public static string CheckPath(string path) => OperatingSystem.IsAndroid() ? ToPackagePath(path) : path;

    public static string CheckLocalPathSeparator(string path) =>
        path.Replace('\\', Path.DirectorySeparatorChar).Replace('/', Path.DirectorySeparatorChar);

    /// <summary>A local path as a file URL; a URL stays as it is.</summary>
    public static string GetAbsoluteUri(string path)
    {
        if (!Path.IsPathFullyQualified(path) && Uri.TryCreate(path, UriKind.Absolute, out Uri? uri))
            return uri.AbsoluteUri;
        string file = ResourceUtil.EscapePath(Path.GetFullPath(path).Replace(Path.DirectorySeparatorChar, '/'));
        return file.StartsWith("//", StringComparison.Ordinal) ? "file:" + file : "file:///" + file.TrimStart('/');
    }

    /// <summary>The path of a resource's source in an editor; empty if it isn't known.</summary>
    public static string GetEditorModePath(Resource resource)
    {
        if (FindConfig(resource.type) is not { } data)
            return "";
        if (data.searchOption == SearchOption.TopDirectoryOnly)
            return Path.Combine(data.path, resource.resName + data.filters[(data.filters.LastIndexOf('*') + 1)..]);
        if (resName2Path.TryGetValue(resource.resName, out string? path))
            return path;
        Log.Warning($"no res name: {resource.resName} type {resource.type}");
        return "";
    }

    /// <summary>The form in which files inside the application's package are opened.</summary>
    public static string ToPackagePath(string path)
    {
        if (path.StartsWith(InsidePackage, StringComparison.Ordinal))
            path = path[InsidePackage.Length..].Replace("!/assets", "!assets");
        return path.Replace('\\', Path.DirectorySeparatorChar);
    }

    private static ResourceConfigData? FindConfig(ResourceType type) => configs.GetValueOrDefault(type);
}
