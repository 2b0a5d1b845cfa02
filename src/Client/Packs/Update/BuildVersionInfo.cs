/// <summary>What a build is: the attributes of "version.xml", by their names there. What the file leaves out is empty.</summary>
public class BuildVersionInfo
{
    public string Time = "";

    /// <summary>A whole number; of two builds the newer one has the larger.</summary>
    public string TimeStamp = "";

    /// <summary>The version, such as 1.2.3. Another first part needs another program.</summary>
    public string MainVersion = "";
    public string FullVersion = "";
    public string Lang = "";

    // The archive that a minimal package fetches after it was installed.
    public string UpdateZipName = "";
    public string UpdateZipLen = "";
    public string UpdateZipMD5 = "";

    /// <summary>The number of a <see cref="PackageMode.PackageModeEnum"/>.</summary>
    public string PackageMode = "";

    /// <summary>The folders whose files the archive carries, with ',' between them.</summary>
    public string UpdateZipFolders = "";
}
