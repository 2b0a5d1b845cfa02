using Engine;

// What scripts and other rooms may ask of the controller; the game itself hardly does.
public partial class ShaderController
{
    /// <summary>Those of the mood's shaders that the game has, after <see cref="FindShaders"/>.</summary>
    [NotData]
    public Shader?[] shaders { get; private set; } = [];

    /// <summary>The shaders that take part in the mood.</summary>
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

    /// <summary>Keeps the present fog for <see cref="FogResetSetting"/>.</summary>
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

    /// <summary>Land, water and plants have their own colours at once.</summary>
    public void ColorReset()
    {
        foreach (string color in RegionColors)
            World.RenderSettings.GlobalValues.SetColor(color, Color.White);
    }

    /// <summary>The usual sky is there at once.</summary>
    public void SkyBoxReset() => World.RenderSettings.GlobalValues.SetFloat(SkyBoxRate, 0f);

    /// <summary>Characters are as bright as ever, whatever was asked for.</summary>
    public void BrightEnable()
    {
        isCharactBrightnessLower = isCharactBrightnessLowerPre = false;
        World.RenderSettings.GlobalValues.SetFloat(Brightness, NormalBrightness);
    }

    /// <inheritdoc cref="BrightEnable"/>
    public void BrightDisable() => BrightEnable();

    /// <summary>Looks for all shaders of the mood; false when the game lacks one.</summary>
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
