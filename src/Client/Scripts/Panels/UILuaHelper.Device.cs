using System.Globalization;
using Engine;
using KvPackSystem;
using Lua;

// The device and its files.
public static partial class UILuaHelper
{
    /// <summary>From 0 to 1; always 1 in a build without a publisher.</summary>
    /// <exception cref="FormatException">The device's answer is no number.</exception>
    public static float GetBatteryLevel()
    {
        string answer = SDKManager.CallSDK("getBatteryLevel", "");
        return SDKManager.AnswersItself ? 1f : float.Parse(answer, CultureInfo.InvariantCulture);
    }

    /// <summary>Replaces the file, and creates its folder if necessary.</summary>
    /// <param name="filePath">A path in the folder of the game's data, either full or relative to it.</param>
    /// <exception cref="UnauthorizedAccessException">The file is elsewhere, or belongs to the updates.</exception>
    public static void SaveLuaStringToFile(string filePath, LuaString data)
    {
        string home = ResourcePathUtil.PersistentPath;
        string? path = FilePathUtil.FindInside(home, filePath);
        if (path == null || new UpdateFolder(home).Owns(path))
            throw new UnauthorizedAccessException($"Scripts can't write {filePath}");
        FilePathUtil.CheckFolder(Path.GetDirectoryName(path)!);
        WholeFile.Write(path, data.ToArray());
    }

    /// <summary>Whether a file exists in the folder of the game's data or in that of the game itself.</summary>
    public static bool CheckFileExists(string? filePath) =>
        filePath != null
        && (
            File.Exists(FilePathUtil.FindInside(ResourcePathUtil.PersistentPath, filePath))
            || File.Exists(FilePathUtil.FindInside(ResourcePathUtil.StreamingPath, filePath))
        );

    public static void ResetAllProfilers() => UtilEx.ResetAllProfilers();

    public static void DumpProfilersAndReset() => UtilEx.DumpProfilersAndReset();
}
