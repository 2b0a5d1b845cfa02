namespace KvPackSystem;

/// <summary>The state of the update. The launcher's texts have these names as keys.</summary>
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
