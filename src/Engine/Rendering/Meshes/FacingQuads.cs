namespace Engine;

/// <summary>
/// Quads that face the camera, such as particles: one mesh for each camera, refilled each time it draws.
/// </summary>
internal sealed class FacingQuads(string name)
{
    private readonly List<(Camera Camera, Mesh Mesh)> meshes = [];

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
