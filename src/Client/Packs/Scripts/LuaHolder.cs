using Engine;

namespace KvPackSystem;

/// <summary>All scripts in one.</summary>
public class LuaHolder : DataAsset
{
    public LuaFileInfo[] fileInfos = [];
}

/// <summary>One script.</summary>
[Data]
public class LuaFileInfo
{
    /// <summary>The module's name, with points for folders and without extension.</summary>
    public string fileName = "";
    public byte[] content = [];
}
