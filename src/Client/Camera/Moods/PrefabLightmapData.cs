using Engine;

/// <summary>The baked light of a prefab, applied wherever it is instantiated.</summary>
public class PrefabLightmapData : Component
{
    /// <summary>The lightmap of a renderer, and the renderer's part of it.</summary>
    [Data]
    public class RendererInfo
    {
        public Renderer? renderer;
        public int lightmapIndex;

        /// <summary>Scale x and y, then offset x and y.</summary>
        public Vector4 lightmapOffsetScale = new(1f, 1f, 0f, 0f);
    }

    public Texture?[]? m_Lightmaps;
    public RendererInfo[]? m_RendererInfo;

    /// <summary>Replaces the scene's lightmaps with those of the prefab.</summary>
    public bool initFirstMap = true;

    public void UseLightMap()
    {
        if (m_Lightmaps == null)
            return;
        World.RenderSettings.LightmapsMode = LightmapsMode.NonDirectional;
        World.RenderSettings.Lightmaps = [.. m_Lightmaps.Select(static texture => new Lightmap(texture))];
    }

    public void LoadLightmapInfo()
    {
        foreach (RendererInfo info in m_RendererInfo ?? [])
        {
            if (!info.renderer.IsAlive())
                continue;
            info.renderer.LightmapIndex = info.lightmapIndex;
            info.renderer.LightmapScaleOffset = info.lightmapOffsetScale;
        }
    }

    protected override void OnCreated()
    {
        if (initFirstMap)
            UseLightMap();
        LoadLightmapInfo();
    }
}
