using Engine;

// Functions for scripts and other rooms. The game itself hardly calls them.
public partial class ShaderController
{
    /// <summary>The shaders of <see cref="shaderNames"/>, null if missing. Set by <see cref="FindShaders"/>.</summary>
    [NotData]
    public Shader?[] shaders { get; private set; } = [];

    /// <summary>The shaders that use the controller's colours.</summary>
    public string[] shaderNames =
    [
        "Custom/Kv/MoblieDiffuseScene",
        "GlowTool/RenderType",
        "Custom/Character/CharacterGearX",
        "GlowShader/CharacterGearX",
        "Custom/Character/CharacterFace",
        "GlowShader/WeaponWithFlow",
        "Custom/Character/WeaponWithFlow",
    ];

    /// <summary>Stores the current fog for <see cref="FogResetSetting"/>.</summary>
    public void FogStoreSetting()
    {
        RenderSettings settings = World.RenderSettings;
        (fogStoreColor, fogStoreMode) = (settings.FogColor, settings.FogMode);
        (fogStoreNear, fogStoreFar) = (settings.FogStart, settings.FogEnd);
    }

    public void FogResetSetting()
    {
        RenderSettings settings = World.RenderSettings;
        (settings.FogColor, settings.FogMode) = (fogStoreColor, fogStoreMode);
        (settings.FogStart, settings.FogEnd) = (fogStoreNear, fogStoreFar);
    }

    /// <summary>Resets the colours of land, water and plants at once.</summary>
    public void ColorReset()
    {
        foreach (string color in (string[])[sceneStr, waterStr, plantStr, groundStr])
            World.RenderSettings.GlobalValues.SetColor(color, Color.White);
    }

    /// <inheritdoc cref="ColorReset"/>
    public void ColorEnable() => ColorReset();

    /// <inheritdoc cref="ColorReset"/>
    public void ColorDisable() => ColorReset();

    /// <summary>Resets the sky at once.</summary>
    public void SkyBoxReset() => World.RenderSettings.GlobalValues.SetFloat(skyBoxSwitchStr, 0f);

    /// <inheritdoc cref="SkyBoxReset"/>
    public void SkyBoxEnable() => SkyBoxReset();

    /// <inheritdoc cref="SkyBoxReset"/>
    public void SkyBoxDisable() => SkyBoxReset();

    /// <summary>Resets the characters' brightness at once and cancels <see cref="isCharactBrightnessLower"/>.</summary>
    public void BrightEnable()
    {
        isCharactBrightnessLower = isCharactBrightnessLowerPre = false;
        World.RenderSettings.GlobalValues.SetFloat(Brightness, normalBrightPower);
    }

    /// <inheritdoc cref="BrightEnable"/>
    public void BrightDisable() => BrightEnable();

    /// <summary>Sets a global shader value, unless it is the previous one already.</summary>
    public void SetShaderFloat(string name, float value, ref float previous)
    {
        if (value == previous)
            return;
        World.RenderSettings.GlobalValues.SetFloat(name, value);
        previous = value;
    }

    /// <summary>Begins a fade's time now.</summary>
    public void StartUpdateColor(ref float startTime) => startTime = World.Clock.Time;

    public void StartUpdateSkyBox() => StartUpdateColor(ref skyBox.startTime);

    public void StartUpdateFog() => StartUpdateColor(ref fog.startTime);

    /// <summary>Ends a fade: its start takes the value of its goal.</summary>
    public void EndUpdateColor(ref Color source, Color target, ref float curTime)
    {
        source = target;
        curTime = 0f;
    }

    /// <summary>Looks up all shaders in <see cref="shaderNames"/>; false if any is missing.</summary>
    public bool FindShaders()
    {
        shaders = Array.ConvertAll(shaderNames, World.Graphics.FindOptionalShader);
        for (int i = 0; i < shaders.Length; i++)
        {
            if (shaders[i] == null)
                Log.Warning($"[{SceneObject.Name}] can't find the shader of [{shaderNames[i]}]");
        }
        return !shaders.Contains(null);
    }
}
