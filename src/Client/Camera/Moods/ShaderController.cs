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

    // The names of the global shader values.
    public const string sceneStr = "_SceneColor";
    public const string waterStr = "_WaterColor";
    public const string plantStr = "_PlanteColor";
    public const string groundStr = "_GroundColor";
    public const string skyBoxSwitchStr = "_SkyBoxRate";
    private const string Brightness = "_BrightForColorMask";

    public const float normalBrightPower = 1f;

    private static readonly GameGlobalSettings.ShaderControllerOptions UsualOptions = new();

    private GlobalColorSetting sceneColorSetting = Fade(sceneStr, Color.White);
    private GlobalColorSetting waterColorSetting = Fade(waterStr, Color.White);
    private GlobalColorSetting plantColorSetting = Fade(plantStr, Color.White);
    private GlobalColorSetting groundColorSetting = Fade(groundStr, Color.White);
    private readonly GlobalColorSetting skyBox = Fade(skyBoxSwitchStr, SkyColor(0f));

    /// <summary>The colour of the scene's fog, which isn't a shader value.</summary>
    private readonly GlobalColorSetting fog = Fade("", Color.White);
    private bool isCharactBrightnessLowerPre;

    /// <summary>Whether the controller works. Scenes that never change their colours leave it off.</summary>
    public bool isInit;

    /// <summary>The characters' brightness behind a panel.</summary>
    public float lowerBrightPower = 0.6f;

    // The times of the fades in seconds.
    public float fogSmoothTime = 1.5f;
    public float colorSmoothTime => Options.colorSmoothTime;
    public float skyBoxSmoothTime => Options.skyBoxSmoothTime;

    // The values to fade to.
    public static Color sceneDestColor { get; set; }
    public static Color waterDestColor { get; set; }
    public static Color plantDestColor { get; set; }
    public static Color groundDestColor { get; set; }
    public static float destRateSkyBoxSwitched { get; set; }

    /// <summary>The value of the normal sky.</summary>
    public static float skyBoxSrcRate => Options.skyBoxSrcRate;

    /// <summary>The value of the dusky sky.</summary>
    public static float skyBoxDestRate => Options.skyBoxDestRate;

    public static Color fogDestColor { get; set; }

    /// <summary>The scene's own fog, to which <see cref="FgMode.Normal"/> returns.</summary>
    public static Color fogStoreColor { get; set; }
    public static float fogStoreNear { get; set; }
    public static float fogStoreFar { get; set; }
    public static FogMode fogStoreMode { get; set; }

    /// <summary>Darkens characters, to draw attention to a panel in front of them.</summary>
    public static bool isCharactBrightnessLower { get; set; }

    private static GameGlobalSettings.ShaderControllerOptions Options =>
        GameGlobalSettings.Instance?.shaderControllerOptions ?? UsualOptions;

    static ShaderController()
    {
        ForgetGoals();
        World.Changed += ForgetGoals;
    }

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
            destRateSkyBoxSwitched = skyBoxSrcRate;
        else if (mode == SkyBoxMode.Dusky)
            destRateSkyBoxSwitched = skyBoxDestRate;
    }

    public static void SetFog(FgMode mode)
    {
        if (mode == FgMode.Normal)
            fogDestColor = fogStoreColor;
        else if (mode == FgMode.Dusky)
            fogDestColor = Options.FogColor;
    }

    public static void SetLowerBright(bool isLower) => isCharactBrightnessLower = isLower;

    protected override void OnEnabled() => Reset();

    protected override void OnDisabled() => Reset();

    protected override void OnFrame()
    {
        if (!isInit)
            return;
        ParametersUpdate();
        BrightUpdate();
        SkyBoxUpdate();
        FogUpdate();
        ColorUpdate(ref sceneColorSetting, sceneDestColor);
        ColorUpdate(ref waterColorSetting, waterDestColor);
        ColorUpdate(ref plantColorSetting, plantDestColor);
        ColorUpdate(ref groundColorSetting, groundDestColor);
    }

    /// <summary>Switches to another scene's fog at once, without fading.</summary>
    public void ParametersUpdate()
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

    public void BrightUpdate()
    {
        if (isCharactBrightnessLower == isCharactBrightnessLowerPre)
            return;
        isCharactBrightnessLowerPre = isCharactBrightnessLower;
        float power = isCharactBrightnessLower ? lowerBrightPower : normalBrightPower;
        World.RenderSettings.GlobalValues.SetFloat(Brightness, power);
    }

    public void SkyBoxUpdate()
    {
        if (skyBox.Follow(SkyColor(destRateSkyBoxSwitched), World.Clock.Time))
            OnUpdateSkyBox();
    }

    /// <summary>Takes the next step of the sky's fade if it is due.</summary>
    public void OnUpdateSkyBox()
    {
        if (Step(skyBox, skyBoxSmoothTime, "SkyBoxSmoothTime"))
            World.RenderSettings.GlobalValues.SetFloat(skyBoxSwitchStr, skyBox.curCol.r);
    }

    public void FogUpdate()
    {
        if (fog.Follow(fogDestColor, World.Clock.Time))
            OnUpdateFog();
    }

    public void OnUpdateFog()
    {
        if (Step(fog, fogSmoothTime, "FogSmoothTime"))
            World.RenderSettings.FogColor = fog.curCol;
    }

    /// <summary>Fades a global shader colour, if called in each frame.</summary>
    public void ColorUpdate(ref GlobalColorSetting setting, Color wanted)
    {
        if (setting.Follow(wanted, World.Clock.Time))
            OnUpdateColor(ref setting);
    }

    public void OnUpdateColor(ref GlobalColorSetting setting)
    {
        if (Step(setting, colorSmoothTime, "ColorSmoothTime"))
            World.RenderSettings.GlobalValues.SetColor(setting.shaderValueName, setting.curCol);
    }

    private bool Step(GlobalColorSetting fade, float duration, string durationName)
    {
        const float shortest = 0.1f;
        if (duration >= shortest)
            return fade.Step(World.Clock.Time, duration);
        Log.Warning($"{UIUtils.GetFullPath(SceneObject)}'s {durationName} is too small");
        return false;
    }

    private static void ForgetGoals()
    {
        sceneDestColor = waterDestColor = plantDestColor = groundDestColor = Color.White;
        fogDestColor = fogStoreColor = Color.White;
        (fogStoreNear, fogStoreFar, fogStoreMode) = (0f, 1000f, FogMode.Linear);
        destRateSkyBoxSwitched = 0f;
        isCharactBrightnessLower = false;
    }

    private static GlobalColorSetting Fade(string name, Color start) => new(start, start, start, start, 0f, 0f, name);

    /// <summary>The sky's value as the red of a colour, so that it fades like the colours.</summary>
    private static Color SkyColor(float rate) => new(rate, 0f, 0f);

    private void Reset()
    {
        if (!isInit)
            return;
        BrightEnable();
        ColorReset();
        SkyBoxReset();
    }
}
