/// <summary>The attributes of "version.xml", by their names there. Missing ones are empty.</summary>
public class BuildVersionInfo
{
    public string Time = "";

    /// <summary>A whole number, which is larger for newer builds.</summary>
    public string TimeStamp = "";

    /// <summary>The version, such as 1.2.3. A change of the first part needs a new program.</summary>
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
