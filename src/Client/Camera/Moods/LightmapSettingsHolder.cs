using Engine;

/// <summary>The baked light of a scene.</summary>
public class LightmapSettingsHolder : DataAsset
{
    public ColorSpace bakedColorSpace;
    public List<LightmapDataHolder> lightmaps = [];
    public LightmapsMode lightmapsMode;

    /// <summary>The ambient light for moving objects.</summary>
    public List<LightProbe> lightProbes = [];
}

/// <summary>A lightmap's colour texture and its direction texture.</summary>
[Data]
public class LightmapDataHolder
{
    public Texture? lightmapFar;
    public Texture? lightmapNear;
}
