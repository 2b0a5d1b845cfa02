/// <summary>The identity of this build.</summary>
public static class PlayerSettingsInfo
{
    public static string bundleIdentifier = "game.arena.kva.android";
    public static string bundleVersion = "1.0.0";
    /// <summary>
    /// Held as text, so parse it before comparing by size: as strings, "9" sorts after "10".
    /// </summary>
    public static string bundleVersionCode = "1637032713";
    public static bool useAPKExpansionFiles;
    public static int packageSizeMode = 1;
}
