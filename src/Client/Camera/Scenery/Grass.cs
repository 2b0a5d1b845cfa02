/*
 * Collects the patches' shared materials once at the start, then writes this object's position to
 * them in each frame, which reaches everything else drawn with them.
 */
using Engine;

/// <summary>Passes its object's position to the materials of grass patches, which bend there.</summary>
public class Grass : Component
{
    /// <summary>A patch's material and height.</summary>
    public readonly record struct MaterialSize(Material? material, float size);

    private MaterialSize[] materials = [];

    public Transform?[] grasses = [];

    protected override void OnStart()
    {
        MeshRenderer?[] patches =
        [
            .. grasses.Select(static patch => patch.OrNone()?.SceneObject.GetComponent<MeshRenderer>()),
        ];
        // A single missing patch or renderer leaves the list empty, so no patch gets the position.
        if (patches.All(static patch => patch != null))
            materials = [.. patches.Select(static patch => SizeOf(patch!))];
    }

    protected override void OnFrame()
    {
        Vector3 place = Transform.Position;
        foreach (MaterialSize patch in materials)
            patch.material.OrNone()?.SetVector("_Position", new(place.x, place.y, place.z, 0f));
    }

    /// <summary>
    /// Extents are half of the size: 0.4 gives a height of 0.8.
    /// </summary>
    private static MaterialSize SizeOf(MeshRenderer patch) =>
        new(patch.SharedMaterials.FirstOrDefault(), patch.Bounds.extents.y * 2f);
}
