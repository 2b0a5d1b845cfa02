namespace KvPackSystem;

/// <summary>How far the game has come with its update. The launcher's texts have these names.</summary>
public enum UpdateState
{
    Check,
    CheckVersionOK,
    CheckVersionFailed,
    Prepare,
    Downloading,
    Completed,
    CheckFileSum,
    CheckSumFailed,
    UnzipUpdateZip,
    Timeout,
    HasNewMainVersion,
    CheckVersion,
}
