using Engine;

namespace KvPackSystem;

/// <summary>An asset with all scripts.</summary>
public class LuaHolder : DataAsset
{
    public LuaFileInfo[] fileInfos = [];
}

/// <summary>One script.</summary>
[Data]
public class LuaFileInfo
{
    /// <summary>The module's name, with dots for folders and without extension.</summary>
    public string fileName = "";
    public byte[] content = [];
}
