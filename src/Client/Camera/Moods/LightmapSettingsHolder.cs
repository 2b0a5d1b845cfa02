using Engine;

/// <summary>The light that was painted for a scene.</summary>
public class LightmapSettingsHolder : DataAsset
{
    public ColorSpace bakedColorSpace;
    public List<LightmapDataHolder> lightmaps = [];
    public LightmapsMode lightmapsMode;

    /// <summary>The light in the shade, for what moves.</summary>
    public List<LightProbe> lightProbes = [];
}

/// <summary>One picture of light, and from where it comes.</summary>
[Data]
public class LightmapDataHolder
{
    public Texture? lightmapFar;
    public Texture? lightmapNear;
}
