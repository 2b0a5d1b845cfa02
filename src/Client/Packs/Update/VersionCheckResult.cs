namespace KvPackSystem;

/// <summary>What the update server has for this build.</summary>
public enum VersionCheckResult
{
    UnknownError,
    LocalVersionFileNotFound,
    RemoteVersionFileNotAvailable,
    IsLatestVersion,
    HasNewPatch,
    MajorVersionOutdated,
}
