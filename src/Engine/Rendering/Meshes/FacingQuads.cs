namespace Engine;

/// <summary>
/// Quads that face the camera, such as particles: one mesh for each camera, refilled each time it draws.
/// </summary>
internal sealed class FacingQuads(string name)
{
    private static readonly Mesh sample = MakeSample();

    private readonly List<(Camera Camera, Mesh Mesh)> meshes = [];

    /// <summary>For <see cref="Renderer.DrawSample"/>: adds a quad, even while there is nothing to show.</summary>
    public static void AddSample(DrawList list, Material? material)
    {
        if (material != null)
            list.Add(
                new()
                {
                    Mesh = sample,
                    Material = material,
                    Queue = material.RenderQueue,
                }
            );
    }

    /// <summary>The camera's mesh for so many quads, each from the lower left corner clockwise.</summary>
    public Mesh Begin(Camera camera, int count)
    {
        Mesh mesh = Find(camera);
        if (mesh.Positions.Length < count * 4)
            Grow(mesh, System.Math.Max(count, mesh.Positions.Length / 2));
        mesh.VertexCount = count * 4;
        mesh.SubMeshes[0] = new(0, count * 6);
        mesh.Touch();
        return mesh;
    }

    /// <summary>What draws a mesh of quads whose positions are relative to a place.</summary>
    public static DrawItem ItemAt(Vector3 place, Mesh mesh, Material material) =>
        new()
        {
            Mesh = mesh,
            Material = material,
            World = Matrix4x4.Pose(place, Quaternion.Identity, Vector3.One),
            Queue = material.RenderQueue,
        };

    public void Destroy()
    {
        foreach ((_, Mesh mesh) in meshes)
            mesh.Destroy();
        meshes.Clear();
    }

    private Mesh Find(Camera camera)
    {
        for (int i = meshes.Count - 1; i >= 0; i--)
        {
            if (meshes[i].Camera == camera)
                return meshes[i].Mesh;
            if (meshes[i].Camera.IsAlive())
                continue;
            meshes[i].Mesh.Destroy();
            meshes.RemoveAt(i);
        }
        var mesh = new Mesh(name) { IsDynamic = true, SubMeshes = new SubMesh[1] };
        meshes.Add((camera, mesh));
        return mesh;
    }

    private static Mesh MakeSample()
    {
        var mesh = new Mesh("Sample") { VertexCount = 4, SubMeshes = [new(0, 6)] };
        Grow(mesh, 1);
        return mesh;
    }

    private static void Grow(Mesh mesh, int count)
    {
        mesh.Positions = new Vector3[count * 4];
        mesh.Colors = new Color[count * 4];
        mesh.Uvs = new Vector2[count * 4];
        mesh.Indices = new int[count * 6];
        for (int i = 0; i < count; i++)
        {
            int corner = i * 4;
            mesh.Uvs[corner + 1] = new(0f, 1f);
            mesh.Uvs[corner + 2] = new(1f, 1f);
            mesh.Uvs[corner + 3] = new(1f, 0f);
            ReadOnlySpan<int> triangles = [corner, corner + 1, corner + 2, corner, corner + 2, corner + 3];
            triangles.CopyTo(mesh.Indices.AsSpan(i * 6));
        }
    }
}
