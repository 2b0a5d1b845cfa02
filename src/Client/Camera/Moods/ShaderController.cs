using Engine;

/// <summary>
/// Fades the colours of land, water and plants, the sky and the fog. Static setters hold the wanted values; the scene's
/// controller, if it has one that is switched on, fades to them.
/// </summary>
public partial class ShaderController : Component
{
    public enum ColorMode
    {
        Normal,
        All,
        Scene,
        Water,
        Plant,
        Ground,
    }

    public enum SkyBoxMode
    {
        Normal,
        Dusky,
    }

    public enum FgMode
    {
        Normal,
        Dusky,
    }

    private const string SkyBoxRate = "_SkyBoxRate";
    private const string Brightness = "_BrightForColorMask";
    private const float NormalBrightness = 1f;

    private static readonly string[] RegionColors = ["_SceneColor", "_WaterColor", "_PlanteColor", "_GroundColor"];
    private static readonly GameGlobalSettings.ShaderControllerOptions UsualOptions = new();

    private readonly Easing<Color>[] regions = new Easing<Color>[RegionColors.Length];
    private Easing<float> skyBox = null!;
    private Easing<Color> fog = null!;
    private bool isCharactBrightnessLowerPre;

    /// <summary>Whether the controller works. Scenes that never change their colours leave it off.</summary>
    public bool isInit;

    /// <summary>The characters' brightness behind a panel.</summary>
    public float lowerBrightPower = 0.6f;

    /// <summary>Seconds.</summary>
    public float fogSmoothTime = 1.5f;

    // The values to fade to.
    public static Color sceneDestColor { get; set; } = Color.White;
    public static Color waterDestColor { get; set; } = Color.White;
    public static Color plantDestColor { get; set; } = Color.White;
    public static Color groundDestColor { get; set; } = Color.White;
    public static float destRateSkyBoxSwitched { get; set; }
    public static Color fogDestColor { get; set; } = Color.White;

    /// <summary>The scene's own fog, to which <see cref="FgMode.Normal"/> returns.</summary>
    public static Color fogStoreColor { get; set; } = Color.White;
    public static float fogStoreNear { get; set; }
    public static float fogStoreFar { get; set; } = 1000f;
    public static FogMode fogStoreMode { get; set; }

    /// <summary>Darkens characters, to draw attention to a panel in front of them.</summary>
    public static bool isCharactBrightnessLower { get; set; }

    private static GameGlobalSettings.ShaderControllerOptions Options =>
        GameGlobalSettings.Instance?.shaderControllerOptions ?? UsualOptions;

    public static void SetColor(ColorMode mode)
    {
        GameGlobalSettings.ShaderControllerOptions options = Options;
        if (mode == ColorMode.Normal)
            sceneDestColor = waterDestColor = plantDestColor = groundDestColor = Color.White;
        if (mode is ColorMode.All or ColorMode.Scene)
            sceneDestColor = options.sceneColor;
        if (mode is ColorMode.All or ColorMode.Water)
            waterDestColor = options.waterColor;
        if (mode is ColorMode.All or ColorMode.Plant)
            plantDestColor = options.plantColor;
        if (mode is ColorMode.All or ColorMode.Ground)
            groundDestColor = options.groundColor;
    }

    public static void SetSkyBox(SkyBoxMode mode)
    {
        if (mode == SkyBoxMode.Normal)
            destRateSkyBoxSwitched = Options.skyBoxSrcRate;
        else if (mode == SkyBoxMode.Dusky)
            destRateSkyBoxSwitched = Options.skyBoxDestRate;
    }

    public static void SetFog(FgMode mode)
    {
        if (mode == FgMode.Normal)
            fogDestColor = fogStoreColor;
        else if (mode == FgMode.Dusky)
            fogDestColor = Options.FogColor;
    }

    public static void SetLowerBright(bool isLower) => isCharactBrightnessLower = isLower;

    protected override void OnCreated()
    {
        ShaderValues values = World.RenderSettings.GlobalValues;
        for (int i = 0; i < regions.Length; i++)
        {
            string name = RegionColors[i];
            regions[i] = new(Color.White, Color.Lerp, color => values.SetColor(name, color));
        }
        skyBox = new(0f, Mathf.Lerp, rate => values.SetFloat(SkyBoxRate, rate));
        fog = new(Color.White, Color.Lerp, color => World.RenderSettings.FogColor = color);
    }

    protected override void OnEnabled() => Reset();

    protected override void OnDisabled() => Reset();

    protected override void OnFrame()
    {
        if (!isInit)
            return;
        FollowSceneFog();
        UpdateBrightness();
        GameGlobalSettings.ShaderControllerOptions options = Options;
        float now = World.Clock.Time;
        Check(skyBox.Follow(destRateSkyBoxSwitched, now, options.skyBoxSmoothTime), "SkyBoxSmoothTime");
        Check(fog.Follow(fogDestColor, now, fogSmoothTime), "FogSmoothTime");
        Follow(regions[0], sceneDestColor);
        Follow(regions[1], waterDestColor);
        Follow(regions[2], plantDestColor);
        Follow(regions[3], groundDestColor);

        void Follow(Easing<Color> region, Color wanted) =>
            Check(region.Follow(wanted, now, options.colorSmoothTime), "ColorSmoothTime");
    }

    /// <summary>Switches to another scene's fog at once, without fading.</summary>
    private void FollowSceneFog()
    {
        if (FogSetting.fogForShader is not { } own)
            return;
        if (own.color != fogStoreColor)
        {
            fogStoreColor = fogDestColor = own.color;
            fog.Jump(own.color);
        }
        (fogStoreNear, fogStoreFar, fogStoreMode) = (own.start, own.end, own.mode);
    }

    private void UpdateBrightness()
    {
        if (isCharactBrightnessLower == isCharactBrightnessLowerPre)
            return;
        isCharactBrightnessLowerPre = isCharactBrightnessLower;
        float power = isCharactBrightnessLower ? lowerBrightPower : NormalBrightness;
        World.RenderSettings.GlobalValues.SetFloat(Brightness, power);
    }

    private void Reset()
    {
        if (!isInit)
            return;
        BrightEnable();
        ColorReset();
        SkyBoxReset();
    }

    private void Check(bool hasTime, string setting)
    {
        if (!hasTime)
            Log.Warning($"{UIUtils.GetFullPath(SceneObject)}'s {setting} is too small");
    }
}
