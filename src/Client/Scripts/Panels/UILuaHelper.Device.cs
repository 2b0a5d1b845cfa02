using System.Globalization;
using Engine;
using KvPackSystem;
using Lua;

// The device and its files.
public static partial class UILuaHelper
{
    /// <summary>From 0 to 1. A build without a publisher reaches no device: it runs on the mains.</summary>
    /// <exception cref="FormatException">The device doesn't say.</exception>
    public static float GetBatteryLevel()
    {
        string answer = SDKManager.CallSDK("getBatteryLevel", "");
        return SDKManager.AnswersItself ? 1f : float.Parse(answer, CultureInfo.InvariantCulture);
    }

    /// <summary>Replaces the file, and makes its folder where there is none.</summary>
    /// <param name="filePath">A file among the game's data, by its full path or its place there.</param>
    /// <exception cref="UnauthorizedAccessException">It lies elsewhere, or belongs to the updates.</exception>
    public static void SaveLuaStringToFile(string filePath, LuaString data)
    {
        string home = ResourcePathUtil.PersistentPath;
        string? path = FilePathUtil.FindInside(home, filePath);
        if (path == null || new UpdateFolder(home).Owns(path))
            throw new UnauthorizedAccessException($"Scripts can't write {filePath}");
        FilePathUtil.CheckFolder(Path.GetDirectoryName(path)!);
        WholeFile.Write(path, data.ToArray());
    }

    /// <summary>Whether the game has such a file, among its data or its own.</summary>
    public static bool CheckFileExists(string? filePath) =>
        filePath != null
        && (
            File.Exists(FilePathUtil.FindInside(ResourcePathUtil.PersistentPath, filePath))
            || File.Exists(FilePathUtil.FindInside(ResourcePathUtil.StreamingPath, filePath))
        );

    public static void ResetAllProfilers() => UtilEx.ResetAllProfilers();

    public static void DumpProfilersAndReset() => UtilEx.DumpProfilersAndReset();
}
