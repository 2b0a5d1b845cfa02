/*
 * Gives each particle system below this object a material of its own, once at creation, then
 * writes the parent panel's clip region into those materials in every late frame. The list of
 * materials links the two phases: while it is empty, as when no panel was found, refreshing does
 * nothing. The materials belong to this component, which destroys them with itself.
 */
using Engine;

/// <summary>
/// Clips particles to their panel's region. If they also need a place between two widgets, use a
/// <see cref="RendererWidget"/> instead.
/// </summary>
public class UIParticle : Component
{
    private const string ShaderName = "Custom/Kv/Particles/UIAdditive";
    private const string ClipRange = "_ClipRange0";

    private readonly List<Material> dyMyterials = [];
    private Panel? panel;
    private Vector2 sharpenss = new(1000f, 1000f);

    /// <summary>How bright the particles are.</summary>
    public float brightPow = 2f;

    public void Refresh()
    {
        if (!panel.IsAlive() || !panel.Clips || dyMyterials.Count == 0)
            return;
        Vector4 clip = panel.DrawCallClipRange;
        Vector2 softness = panel.ClipSoftness;
        // Skipping zero avoids a division by zero; the field then keeps its value, at first 1000.
        if (softness.x > 0f)
            sharpenss.x = clip.z / softness.x;
        if (softness.y > 0f)
            sharpenss.y = clip.w / softness.y;
        Vector3 place = panel.Transform.Position;
        float scale = panel.Transform.LossyScale.x;
        // Folds the panel's position and scale into one factor and offset per axis, so world.x * z
        // + x is 0 at the region's centre. With scale 0.5, place.x 10, clip.x 20 and clip.z 100, x
        // is -0.4 and z is 0.02, so world x 70 gives 1. The x scale serves both axes.
        var range = new Vector4(
            (-clip.x - place.x / scale) / clip.z,
            (-clip.y - place.y / scale) / clip.w,
            1f / clip.z / scale,
            1f / clip.w / scale
        );
        foreach (Material material in dyMyterials)
        {
            material.SetVector(ClipRange, range);
            material.SetVector("_ClipArgs0", new(sharpenss.x, sharpenss.y, 0f, 1f));
            material.SetFloat("_BrightPow", brightPow);
        }
    }

    protected override void OnCreated()
    {
        panel = SceneObject.GetComponentInParent<Panel>();
        if (panel == null)
        {
            Log.Warning("No panel is found in parent for UIPartical");
            return;
        }
        Shader shader = World.Graphics.FindShader(ShaderName);
        foreach (ParticleSystem particles in SceneObject.GetComponentsInChildren<ParticleSystem>(includeInactive: true))
        {
            Material? authored = particles.SharedMaterials.FirstOrDefault();
            // Systems without a textured material keep what they have and are not clipped.
            if (authored?.MainTexture is not { } picture)
                continue;
            // A material that already has the clip property is copied with its settings; otherwise
            // only its main texture is carried over.
            Material own = authored.HasProperty(ClipRange) ? authored.Copy() : new(shader) { MainTexture = picture };
            dyMyterials.Add(own);
            particles.Material = own;
        }
    }

    protected override void OnLateFrame() => Refresh();

    protected override void OnDestroyed()
    {
        foreach (Material material in dyMyterials)
            material.Destroy();
        dyMyterials.Clear();
    }
}
