/*
 * Groups the running direct children by look and gives each group of two or more a single mesh,
 * held by its first child. The replaced meshes are remembered so that UnCombine can put them back,
 * while the combined ones belong to this component, which must destroy them. A child that moves
 * afterwards leaves its part of the mesh behind until Combine runs again.
 */
using Engine;

/// <summary>
/// Combines static children with the same materials into one mesh once <see cref="Combine()"/> is called. The first
/// child renders it, so all of them are shown and hidden together.
/// </summary>
public class StaticBatching : Component
{
    /// <summary>The original mesh of each child.</summary>
    private readonly Dictionary<MeshRenderer, Mesh> meshes = [];
    private readonly List<Mesh> combined = [];

    public void Combine()
    {
        // Children emptied by an earlier call would otherwise fail the mesh test below, and a
        // combined mesh would be taken for an original.
        UnCombine();
        var renderers = new List<MeshRenderer>();
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i).SceneObject.GetComponent<MeshRenderer>() is not { IsRunning: true } renderer)
                continue;
            if (renderer.Mesh.IsAlive() && renderer.Mesh.BoneIndices == null)
                renderers.Add(renderer);
        }
        foreach (IGrouping<string, MeshRenderer> alike in renderers.GroupBy(LookOf))
            Combine([.. alike]);
    }

    /// <summary>Restores the children's original meshes.</summary>
    public void UnCombine()
    {
        // The originals go back before the combined meshes are destroyed, so no renderer is left
        // with a dead one.
        foreach ((MeshRenderer renderer, Mesh own) in meshes)
            renderer.OrNone()?.Mesh = own;
        meshes.Clear();
        combined.ForEach(static mesh => mesh.Destroy());
        combined.Clear();
    }

    protected override void OnDestroyed() => combined.ForEach(static mesh => mesh.Destroy());

    private void Combine(MeshRenderer[] alike)
    {
        if (alike.Length < 2)
            return;
        // Vertices must be in the space of the child that draws them: with the first at x = 2 and
        // another at x = 5, both unrotated and unscaled, the other's vertices shift by 3.
        Matrix4x4 toFirst = alike[0].Transform.LocalToWorld.Inverse;
        Mesh mesh = Mesh.Combine(
            SceneObject.Name,
            [.. alike.Select(renderer => (renderer.Mesh!, toFirst * renderer.Transform.LocalToWorld))]
        );
        combined.Add(mesh);
        foreach (MeshRenderer renderer in alike)
        {
            meshes[renderer] = renderer.Mesh!;
            renderer.Mesh = renderer == alike[0] ? mesh : null;
        }
    }

    /// <summary>
    /// Builds the grouping key, such as "1 0 2 57" for one submesh, layer 0, lightmap 2 and
    /// material 57. The order of materials counts, and a missing one is 0.
    /// </summary>
    private static string LookOf(MeshRenderer renderer) =>
        string.Join(
            ' ',
            [
                renderer.Mesh!.SubMeshes.Length,
                renderer.SceneObject.Layer,
                renderer.LightmapIndex,
                .. renderer.SharedMaterials.Select(static material => material?.InstanceId ?? 0),
            ]
        );
}
