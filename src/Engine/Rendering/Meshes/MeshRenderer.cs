/*
 * Turns each submesh into a draw item from the renderer's settings and the scene's light data.
 * Draw builds the items, lets Place amend them, and adds a second item where a flat shadow is due.
 * A derived renderer must have what its Place needs ready before calling the base Draw.
 */
namespace Engine;

/// <summary>Shows a mesh at its object's place.</summary>
public class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    public override Bounds Bounds =>
        Mesh.IsAlive() ? Mesh.Bounds.Transform(Transform.LocalToWorld) : new(Transform.Position, default);

    protected internal override void Draw(DrawList list)
    {
        if (!Mesh.IsAlive())
            return;
        RenderSettings settings = World.RenderSettings;
        // An index outside the array, such as the default -1, gives null; only then is a probe
        // looked up.
        Lightmap? lightmap = settings.Lightmaps.ElementAtOrDefault(LightmapIndex);
        LightProbe? probe = lightmap == null ? settings.FindProbe(Transform.Position) : null;
        for (int i = 0; i < Mesh.SubMeshes.Length; i++)
        {
            // Surplus submeshes reuse the last material: two materials on four submeshes give 0,
            // 1, 1, 1.
            Material? material =
                SharedMaterials.Length > 0 ? SharedMaterials[System.Math.Min(i, SharedMaterials.Length - 1)] : null;
            if (!material.IsAlive())
                continue;
            var item = new DrawItem
            {
                Mesh = Mesh,
                SubMesh = i,
                Material = material,
                World = Transform.LocalToWorld,
                Queue = material.RenderQueue,
                CastsShadows = CastsShadows && !HasFlatShadow,
                ReceivesShadows = ReceivesShadows,
                Lightmap = lightmap,
                LightmapArea = LightmapScaleOffset,
                Probe = probe,
            };
            // Must precede the add, so that bones reach both the piece and its flat shadow.
            Place(ref item, list);
            list.Add(item);
            if (CastsShadows && HasFlatShadow && Slot == null) // Among widgets there is no ground.
                AddFlatShadow(list, item);
        }
    }

    /// <summary>
    /// Repeats the submesh with its transform and bones, changing only material, queue and shadow
    /// reception.
    /// </summary>
    private void AddFlatShadow(DrawList list, DrawItem item)
    {
        if (!World.Graphics.HasShadows || !item.Material.Shader.CastsShadows)
            return;
        item.Material = World.Graphics.FlatShadow;
        item.Queue = item.Material.RenderQueue;
        item.ReceivesShadows = false;
        list.Add(item);
    }

    /// <summary>Lets a derived renderer add its bones to the draw call.</summary>
    protected virtual void Place(ref DrawItem item, DrawList list) { }
}
