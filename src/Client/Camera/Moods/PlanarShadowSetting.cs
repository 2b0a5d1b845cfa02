using Engine;

/// <summary>The light direction of a scene for the characters' planar shadows on the ground.</summary>
public class PlanarShadowSetting : Component
{
    private const string Light = "_LightDir";
    private const string Tint = "_ShadowColor";
    private const string Falloff = "_ShadowFalloff";

    static PlanarShadowSetting() => World.Changed += static () => current = null;

    /// <summary>The shadow settings of the loaded scene.</summary>
    public static PlanarShadowSetting? current { get; private set; }

    /// <summary>In degrees.</summary>
    public Vector3 lightRotation = new(45f, 45f, 0f);

    [Unread]
    public float shadowHeightOffset;

    /// <summary>Sets the shadow values of the shaders. Without them, shadows follow the scene's sun.</summary>
    public void Apply()
    {
        Vector3 way = Quaternion.Euler(lightRotation) * Vector3.Forward;
        GameGlobalSettings.PlannerShadowOptions options = GameGlobalSettings.Instance?.plannerShadowOptions ?? new();
        ShaderValues values = World.RenderSettings.GlobalValues;
        values.SetVector(Light, new(way.x, way.y, way.z, 1f));
        values.SetColor(Tint, options.shadowColor);
        values.SetFloat(Falloff, options.shadowFalloff);
    }

    protected override void OnCreated() => current = this;

    protected override void OnStart() => Apply();

    /// <summary>Clears the shader values, unless the next scene has already set its own.</summary>
    protected override void OnDestroyed()
    {
        if (current != this)
            return;
        current = null;
        ShaderValues values = World.RenderSettings.GlobalValues;
        values.Remove(Light);
        values.Remove(Tint);
        values.Remove(Falloff);
    }
}
