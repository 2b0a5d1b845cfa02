using Engine;

/// <summary>From where the light comes that lays the figures' shadows on the ground of a scene.</summary>
public class PlanarShadowSetting : Component
{
    /// <summary>The loaded scene's.</summary>
    public static PlanarShadowSetting? current { get; private set; }

    /// <summary>In degrees.</summary>
    public Vector3 lightRotation = new(45f, 45f, 0f);

    public float shadowHeightOffset;

    /// <summary>Tells the shaders; until a scene does, shadows follow its sun.</summary>
    public void Apply()
    {
        Vector3 way = Quaternion.Euler(lightRotation) * Vector3.Forward;
        GameGlobalSettings.PlannerShadowOptions options = GameGlobalSettings.Instance?.plannerShadowOptions ?? new();
        ShaderValues values = World.RenderSettings.GlobalValues;
        values.SetVector("_LightDir", new(way.x, way.y, way.z, 1f));
        values.SetColor("_ShadowColor", options.shadowColor);
        values.SetFloat("_ShadowFalloff", options.shadowFalloff);
    }

    protected override void OnCreated() => current = this;

    protected override void OnDestroyed()
    {
        if (current == this)
            current = null;
    }
}
