/// <summary>How the application is packaged.</summary>
public static class PackageMode
{
    public enum PackageModeEnum
    {
        Full = 1,

        /// <summary>Part of the content comes in one archive after the installation.</summary>
        Minimal = 2,
        OBB = 3,
        AABAP = 4,
        AABMinimal = 5,
        AAB = 6,
    }

    private static readonly List<string> updateZipFoldersPathList = [];

    /// <summary>The description of the version that says how the application is packaged.</summary>
    public static BuildVersion? localBuildVersion { get; private set; }

    /// <summary>The folders whose files come with the archive.</summary>
    public static IReadOnlyList<string> UpdateZipFoldersPathList
    {
        get
        {
            if (updateZipFoldersPathList.Count == 0)
                updateZipFoldersPathList.AddRange(
                    (localBuildVersion?.versionInfo.UpdateZipFolders ?? "")
                        .Split(',')
                        .Select(static folder => Path.Combine(Const.PlatformName, folder).Replace('\\', '/'))
                );
            return updateZipFoldersPathList;
        }
    }

    public static void Init(BuildVersion buildVersion)
    {
        localBuildVersion = buildVersion;
        updateZipFoldersPathList.Clear();
    }

    /// <summary>How the version in use is packaged; 0, which is no mode, if its description doesn't say.</summary>
    /// <exception cref="FormatException">The value isn't a number.</exception>
    public static PackageModeEnum GetPackageMode() => localBuildVersion?.Mode ?? 0;

    public static bool IsMinimalPackage() => GetPackageMode() == PackageModeEnum.Minimal;

    public static bool CheckPackagMode(PackageModeEnum mode) => GetPackageMode() == mode;
}
