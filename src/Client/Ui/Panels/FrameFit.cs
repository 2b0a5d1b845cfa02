using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;
using Engine;
using KvPackSystem;

/// <summary>
/// The distances that panels keep from the edges of this device's screen. They come from the device, or else from the
/// table of known models.
/// </summary>
internal sealed class FrameFit
{
    private const string LeftOffset = "leftOffset";
    private const string RightOffset = "rightOffset";
    private const string TopOffset = "topOffset";
    private const string BottomOffset = "bottomOffset";
    private const string Table = "uiFrameFit";
    private const string DeviceAdapter = "com.korvane.deviceAdapter.DeviceAdapter";
    private const float DpiOfUnits = 160f;

    private static readonly TimeSpan longestMatch = TimeSpan.FromSeconds(0.1);

    // Each is looked up once per world.
    private static World? askedDevice;
    private static World? settled;
    private static FrameFit? known;

    private readonly JsonObject config;
    private readonly Screen screen;

    static FrameFit() => World.Changed += static () => (askedDevice, settled, known) = (null, null, null);

    private FrameFit(JsonObject config, Screen screen)
    {
        this.config = config;
        this.screen = screen;
    }

    /// <summary>Screens with a smaller aspect ratio need no distances.</summary>
    public float MinAspectRatio => config.GetFloatLoosely("minAspectRatio");

    // Shares of the screen; right and up are positive.
    public float Left => GetOffset(LeftOffset);
    public float Right => GetOffset(RightOffset);
    public float Top => GetOffset(TopOffset);
    public float Bottom => GetOffset(BottomOffset);

    /// <param name="fit">Null for a screen that needs no distances.</param>
    /// <returns>False while the table isn't loaded yet.</returns>
    public static bool TryFind(World world, out FrameFit? fit)
    {
        if (settled != world && FindConfig(world, out JsonObject? config))
        {
            settled = world;
            known = config == null ? null : new(config, world.Screen);
        }
        fit = known;
        return settled == world;
    }

    private static bool FindConfig(World world, out JsonObject? config)
    {
        config = null;
        if (askedDevice != world)
        {
            askedDevice = world;
            Log.Info($"Got device model is: {world.Device.Model}");
            config = AskDevice(world);
        }
        if (config != null)
            return true;
        if (Living<ConfigLoader>.Instance is not { } tables)
            return false;
        config = FindRow(tables, world.Device.Model);
        return true;
    }

    /// <summary>Reads the screen's insets in pixels. The larger of left and right counts for both sides.</summary>
    private static JsonObject? AskDevice(World world)
    {
        try
        {
            string? answer = world.Native.Call(DeviceAdapter, "getScreenSafeArea");
            Log.Info($"Plugin getScreenSafeArea result: {answer}");
            if (string.IsNullOrEmpty(answer))
                return null;
            var area = (JsonObject)JsonText.Parse(answer)!;
            double side = Math.Max(area.GetInt("left"), area.GetInt("right")) / (double)world.Screen.Width;
            return new()
            {
                [LeftOffset] = side,
                [RightOffset] = -side,
                [TopOffset] = -area.GetInt("top") / (double)world.Screen.Height,
                [BottomOffset] = area.GetInt("bottom") / (double)world.Screen.Height,
            };
        }
        catch (Exception exception)
        {
            Log.Warning($" use device screen area failed: \n{exception}");
            return null;
        }
    }

    private static JsonObject? FindRow(ConfigLoader tables, string model)
    {
        Log.Info($"try to get frameFit config by device: {model}");
        try
        {
            foreach (JsonObject row in tables.LoadCSVFileInJson(Table).OfType<JsonObject>())
            {
                if (!Matches(row.GetString("matchRegex"), model))
                    continue;
                Log.Info($"uiFrameFit matched!!!  and matched config is: {row}");
                return row;
            }
        }
        catch (RegexMatchTimeoutException exception)
        {
            Log.Warning($"{Table}: {exception.Pattern} takes too long");
        }
        return null;
    }

    private static bool Matches([StringSyntax(StringSyntaxAttribute.Regex)] string pattern, string model)
    {
        try
        {
            return Regex.IsMatch(model, pattern, RegexOptions.None, longestMatch);
        }
        catch (RegexParseException exception)
        {
            Log.Warning($"{Table}: {exception.Message}");
            return false;
        }
    }

    /// <summary>All sizes are relative to the screen's width, even vertical ones, as the table has them.</summary>
    private float GetOffset(string key) =>
        config.GetFloat(key)
        * (FitMode)config.GetIntLoosely("fitMode") switch
        {
            FitMode.Relative => 1f,
            FitMode.AbsoluteDp => screen.Dpi / DpiOfUnits / screen.Width,
            _ => 1f / screen.Width,
        };
}
