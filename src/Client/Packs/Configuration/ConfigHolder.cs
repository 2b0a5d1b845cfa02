using Engine;

namespace KvPackSystem;

/// <summary>An asset with all configuration files.</summary>
public class ConfigHolder : DataAsset
{
    public ConfigFileInfo[] fileInfos = [];
}

/// <summary>One configuration file.</summary>
[Data]
public class ConfigFileInfo
{
    /// <summary>Without extension; each folder is followed by a dot: "proto.dictionary".</summary>
    public string fileName = "";
    public ConfigFileType fileType;

    /// <summary>The file's content, scrambled by <see cref="ConfigScrambling"/>.</summary>
    public byte[] content = [];
}
