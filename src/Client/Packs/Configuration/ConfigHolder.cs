using Engine;

namespace KvPackSystem;

/// <summary>All configuration files in one.</summary>
public class ConfigHolder : DataAsset
{
    public ConfigFileInfo[] fileInfos = [];
}

/// <summary>One configuration file.</summary>
[Data]
public class ConfigFileInfo
{
    /// <summary>Without extension; folders end with a point: "proto.dictionary".</summary>
    public string fileName = "";
    public ConfigFileType fileType;

    /// <summary>The file's content, not readable as it is; see <see cref="ConfigScrambling"/>.</summary>
    public byte[] content = [];
}
