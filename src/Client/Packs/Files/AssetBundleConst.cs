/// <summary>How packs are named and built.</summary>
public static class AssetBundleConst
{
    public static string ABExt = ".ab";
    public static bool multilingual;
    public static string language = "zh-CN";
    public static List<string> multilingualList = [];
    public static string channel = "";
    public static string channelDir = "Channels";
    public static bool GenCharacterStates = true;
    public static bool GenSceneEvents;

    /// <summary>Whether a tool builds all packs anew. The game's own packer decides that by itself.</summary>
    public enum AssetBundleBuildMode
    {
        BuildIncrement = 1,
        ForceRebuild = 2,
    }
}
