/// <summary>How the application's package was cut.</summary>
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

    /// <summary>The version of the build in force.</summary>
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

    /// <summary>How the build on this machine is packed; 0, which is no mode, where it doesn't say.</summary>
    /// <exception cref="FormatException">It is no number.</exception>
    public static PackageModeEnum GetPackageMode() => localBuildVersion?.Mode ?? 0;

    public static bool IsMinimalPackage() => GetPackageMode() == PackageModeEnum.Minimal;

    public static bool CheckPackagMode(PackageModeEnum mode) => GetPackageMode() == mode;
}
