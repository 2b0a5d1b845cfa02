using System.Globalization;
using Engine;
using KvPackSystem;
using Lua;

// The device and its files.
public static partial class UILuaHelper
{
    /// <exception cref="FormatException">The device doesn't say.</exception>
    public static float GetBatteryLevel() =>
        float.Parse(SDKManager.CallSDK("getBatteryLevel", ""), CultureInfo.InvariantCulture);

    /// <summary>Replaces the file, and makes its folder where there is none.</summary>
    public static void SaveLuaStringToFile(string filePath, LuaString data)
    {
        if (Path.GetDirectoryName(filePath) is { Length: > 0 } folder)
            FilePathUtil.CheckFolder(folder);
        WholeFile.Write(filePath, data.ToArray());
    }

    public static bool CheckFileExists(string? filePath) => File.Exists(filePath);

    public static void ResetAllProfilers() => UtilEx.ResetAllProfilers();

    public static void DumpProfilersAndReset() => UtilEx.DumpProfilersAndReset();
}
