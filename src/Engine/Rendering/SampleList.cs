namespace Engine;

/// <summary>Adds pieces to a picture that are scaled to nothing, one of each kind.</summary>
internal sealed class SampleList(DrawList pieces)
{
    private readonly HashSet<(Mesh, int SubMesh, Material, bool CastsShadows, bool ReceivesShadows)> known = [];
    private readonly HashSet<(Material, Shader, bool IsSkinned)> restyled = [];

    public void Add(Renderer renderer)
    {
        foreach (DrawItem item in Take(renderer))
        {
            if (known.Add((item.Mesh, item.SubMesh, item.Material, item.CastsShadows, item.ReceivesShadows)))
                pieces.Add(item);
        }
    }

    /// <summary>Adds a renderer's pieces as they look with another shader.</summary>
    public void Add(Renderer renderer, Shader shader)
    {
        foreach (DrawItem item in Take(renderer))
        {
            bool isOwn = renderer.SharedMaterials.Contains(item.Material); // Otherwise it is the flat shadow.
            if (!isOwn || !restyled.Add((item.Material, shader, item.BoneCount > 0)))
                continue;
            Material material = item.Material.Copy();
            material.Shader = shader;
            pieces.Add(item with { Material = material, Queue = material.RenderQueue });
        }
    }

    private DrawItem[] Take(Renderer renderer)
    {
        int first = pieces.Count;
        renderer.AddSampleTo(pieces);
        DrawItem[] taken = pieces.TakeFrom(first);
        foreach (ref DrawItem item in taken.AsSpan())
            item.World = default;
        return taken;
    }
}
