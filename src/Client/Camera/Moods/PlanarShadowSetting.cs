using Engine;

/// <summary>From where the light comes that lays the figures' shadows on the ground of a scene.</summary>
public class PlanarShadowSetting : Component
{
    private const string Light = "_LightDir";
    private const string Tint = "_ShadowColor";
    private const string Falloff = "_ShadowFalloff";

    /// <summary>The shadow settings of the loaded scene.</summary>
    public static PlanarShadowSetting? current { get; private set; }

    /// <summary>In degrees.</summary>
    public Vector3 lightRotation = new(45f, 45f, 0f);

    [Unread]
    public float shadowHeightOffset;

    /// <summary>Tells the shaders; until a scene does, shadows follow its sun.</summary>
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

    /// <summary>The next scene's shadows follow its sun, unless it has set them already.</summary>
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
