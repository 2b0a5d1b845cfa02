/*
 * Bakes several placed meshes into a single new one. Combine sizes the arrays for all vertices,
 * Take copies each piece's vertices into its own range, TakeParts rebuilds the triangles submesh
 * by submesh, and FindBounds measures the result. Take and TakeParts must go through the pieces in
 * the same order, because the indices are shifted by the vertex counts of the pieces before. Bones
 * are not carried over.
 */
namespace Engine;

public sealed partial class Mesh
{
    /// <summary>Joins transformed meshes with equal submeshes into one, which takes a single draw call.</summary>
    public static Mesh Combine(string name, IReadOnlyList<(Mesh Mesh, Matrix4x4 Place)> pieces)
    {
        int count = pieces.Sum(static piece => piece.Mesh.VertexCount);
        var combined = new Mesh(name)
        {
            VertexCount = count,
            Positions = new Vector3[count],
            Normals = new Vector3[count],
            Uvs = new Vector2[count],
            Colors = new Color[count],
        };
        int first = 0;
        foreach ((Mesh mesh, Matrix4x4 place) in pieces)
        {
            combined.Take(mesh, place, first);
            first += mesh.VertexCount;
        }
        combined.TakeParts(pieces);
        combined.FindBounds();
        return combined;
    }

    /// <summary>
    /// The combined mesh has every one of these arrays, so a piece that lacks one gets neutral
    /// values: a normal pointing up, zero texture coordinates, white.
    /// </summary>
    private void Take(Mesh mesh, in Matrix4x4 place, int first)
    {
        for (int i = 0; i < mesh.VertexCount; i++)
        {
            Positions[first + i] = place.TransformPoint(mesh.Positions[i]);
            Normals![first + i] = mesh.Normals != null ? Turn(mesh.Normals[i], place) : Vector3.Up;
            Uvs![first + i] = mesh.Uvs != null ? mesh.Uvs[i] : default;
            Colors![first + i] = mesh.Colors != null ? mesh.Colors[i] : Color.White;
        }
    }

    private void TakeParts(IReadOnlyList<(Mesh Mesh, Matrix4x4 Place)> pieces)
    {
        var indices = new List<int>();
        // The first piece sets the number of submeshes, so the list must not be empty and the
        // other pieces need at least as many.
        SubMeshes = new SubMesh[pieces[0].Mesh.SubMeshes.Length];
        for (int part = 0; part < SubMeshes.Length; part++)
        {
            int start = indices.Count;
            // Starts again for each submesh, as every submesh refers to the same vertices. With
            // two pieces of 4 vertices and 6 indices per submesh, the second piece's indices grow
            // by 4, and the submeshes become (0, 12) and (12, 12).
            int first = 0;
            foreach ((Mesh mesh, Matrix4x4 place) in pieces)
            {
                SubMesh run = mesh.SubMeshes[part];
                for (int i = run.FirstIndex; i < run.FirstIndex + run.IndexCount; i += 3)
                {
                    // Mirroring reverses the winding order of triangles.
                    (int second, int third) = place.IsMirroring ? (2, 1) : (1, 2);
                    indices.Add(first + mesh.Indices[i]);
                    indices.Add(first + mesh.Indices[i + second]);
                    indices.Add(first + mesh.Indices[i + third]);
                }
                first += mesh.VertexCount;
            }
            SubMeshes[part] = new(start, indices.Count - start);
        }
        Indices = [.. indices];
    }

    /// <summary>Keeps the normal at right angles to a stretched surface.</summary>
    private static Vector3 Turn(Vector3 normal, in Matrix4x4 place)
    {
        // Multiplies by the transposed inverse. With x stretched to double, the normal (1, 1, 0)
        // becomes (0.5, 1, 0) before normalizing, at right angles to the surface direction (1, -1,
        // 0), which is now (2, -1, 0).
        Matrix4x4 back = place.Inverse;
        return new Vector3(
            back.m00 * normal.x + back.m10 * normal.y + back.m20 * normal.z,
            back.m01 * normal.x + back.m11 * normal.y + back.m21 * normal.z,
            back.m02 * normal.x + back.m12 * normal.y + back.m22 * normal.z
        ).Normalized;
    }
}
