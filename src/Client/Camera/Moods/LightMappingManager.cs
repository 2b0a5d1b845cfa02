/*
 * Copies the baked light of a LightmapSettingsHolder into the global render settings, either on
 * enabling, if defaultLightmap is set, or when ChangeLightmapSetting is called. With
 * restoreLightmapOnDisable, the previous settings are stored first, so that OnDisabled can put
 * them back. The array in applied marks the light as this component's own: disabling and
 * destruction undo it only while the render settings still hold that array.
 */
using Engine;

/// <summary>Applies a scene's baked light while the component is enabled.</summary>
public class LightMappingManager : Component
{
    private Lightmap[]? applied;

    // The previous settings.
    private ColorSpace oldBakedColorSpace;
    private LightmapsMode oldLightmapsMode;
    private LightProbe[] oldLightProbes = [];
    private Lightmap[] oldLightmapData = [];

    public LightmapSettingsHolder? lightMappingSetting;

    /// <summary>Applies the lightmap when the component is enabled.</summary>
    public bool defaultLightmap;
    public bool restoreLightmapOnDisable;

    public void ChangeLightmapSetting()
    {
        RenderSettings settings = World.RenderSettings;
        // Has to come before the writes below, which replace the values stored here.
        if (restoreLightmapOnDisable)
        {
            (oldBakedColorSpace, oldLightmapsMode) = (settings.BakedColorSpace, settings.LightmapsMode);
            (oldLightProbes, oldLightmapData) = (settings.LightProbes, settings.Lightmaps);
        }
        if (!lightMappingSetting.IsAlive())
        {
            Log.Warning($"{this} has no light to bring");
            return;
        }
        settings.BakedColorSpace = lightMappingSetting.bakedColorSpace;
        settings.LightmapsMode = lightMappingSetting.lightmapsMode;
        settings.LightProbes = [.. lightMappingSetting.lightProbes];
        // Kept for the later comparisons, which are by reference: another array with equal maps
        // doesn't count as this one.
        applied =
        [
            .. lightMappingSetting.lightmaps.Select(static map => new Lightmap(map.lightmapFar, map.lightmapNear)),
        ];
        settings.Lightmaps = applied;
    }

    public void RestoreLightmapSetting()
    {
        RenderSettings settings = World.RenderSettings;
        (settings.BakedColorSpace, settings.LightmapsMode) = (oldBakedColorSpace, oldLightmapsMode);
        (settings.LightProbes, settings.Lightmaps) = (oldLightProbes, oldLightmapData);
    }

    protected override void OnEnabled()
    {
        if (defaultLightmap)
            ChangeLightmapSetting();
    }

    /// <summary>Restores the previous light, unless the next scene has already set its own.</summary>
    protected override void OnDisabled()
    {
        if (restoreLightmapOnDisable && World.RenderSettings.Lightmaps == applied)
            RestoreLightmapSetting();
    }

    protected override void OnDestroyed()
    {
        // Reached with the light still applied if disabling didn't restore it. Only probes and
        // lightmaps are emptied; colour space and mode stay as applied.
        if (World.RenderSettings.Lightmaps == applied)
            (World.RenderSettings.LightProbes, World.RenderSettings.Lightmaps) = ([], []);
    }
}
