/*
 * Fixes the framework's switches and names at compile time, while the user id and socket endpoint
 * are static fields that can change at run time and are shared by all callers.
 */
using Engine;

namespace Tarvex;

/// <summary>Constants for the scripts' framework.</summary>
public static class AppConst
{
    public const bool DebugMode = false;
    public const bool ExampleMode = true;
    public const bool UpdateMode = false;
    public const bool LuaByteMode = false;
    public const bool LuaBundleMode = true;
    public const int TimerInterval = 1;

    /// <summary>The framework's own value; the game runs at 60 frames a second.</summary>
    public const int GameFrameRate = 30;
    public const string AppName = "kva";
    public const string LuaTempDir = "Lua/";
    /// <summary>
    /// Joined at compile time, giving "kva_".
    /// </summary>
    public const string AppPrefix = AppName + "_";
    public const string ExtName = ".ab";
    public const string AssetDir = "StreamingAssets";
    public const string WebUrl = "http://localhost:6688/";

    public static string UserId = "";
    public static int SocketPort;
    public static string SocketAddress = "";

    /// <summary>
    /// Built anew on each read, so it follows World.Current and needs a world to exist.
    /// </summary>
    public static string FrameworkRoot => World.Current.Paths.Program + "/Vendor/Tarvex/Tarvex";
}
