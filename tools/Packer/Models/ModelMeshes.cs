/*
 * Joins the primitives of a glTF mesh into shared vertex and index lists and notes the range of
 * indices of each as a submesh. Each primitive must add as many entries to every vertex list as it
 * has positions, since one index reads them all; defaults fill in for what is missing. With a
 * skin, the joints in use are numbered anew in the order in which vertices first need them.
 * Missing positions or bone data raise InvalidDataException.
 */
using Engine;
using SharpGLTF.Schema2;
using GltfMesh = SharpGLTF.Schema2.Mesh;
using Mesh = Engine.Mesh;
using Numerics = System.Numerics;

/// <summary>Converts the parts of a glTF mesh to one mesh with a submesh for each.</summary>
internal static class ModelMeshes
{
    public static Mesh Convert(GltfMesh source, Skin? skin)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var uvs = new List<Vector2>();
        var colors = new List<Color>();
        var bones = new List<byte>();
        var shares = new List<Vector4>();
        var indices = new List<int>();
        var parts = new List<SubMesh>();
        // Joints of the skin by their new number. All primitives share the list, so a bone has one
        // number in the whole mesh.
        var used = new List<int>();

        foreach (MeshPrimitive part in source.Primitives)
        {
            // Indices of a primitive count from its own first vertex and need this offset in the
            // joined list.
            int first = positions.Count;
            int firstIndex = indices.Count;
            IReadOnlyList<Numerics.Vector3> places =
                part.GetVertexAccessor("POSITION")?.AsVector3Array()
                ?? throw new InvalidDataException($"mesh {source.Name} has no positions");
            positions.AddRange(places.Select(Mirrored.Place));
            // Mirroring x turns the triangles inside out, so two corners are swapped to restore
            // them. With first = 24, the triangle 0, 1, 2 becomes 24, 26, 25.
            foreach ((int a, int b, int c) in part.GetTriangleIndices())
                indices.AddRange([first + a, first + c, first + b]);
            parts.Add(new(firstIndex, indices.Count - firstIndex));

            // FindNormals reads the positions and indices of this primitive from the joined lists,
            // so both must have been added before.
            if (part.GetVertexAccessor("NORMAL") is { } given)
                normals.AddRange(given.AsVector3Array().Select(Mirrored.Place));
            else
                normals.AddRange(FindNormals(positions, first, indices, firstIndex));
            // The vertical axis of the texture is flipped: v = 0.25 becomes 0.75. Zeros stand in
            // for missing coordinates; if the whole mesh has nothing else, Uvs is null.
            uvs.AddRange(
                part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array().Select(static uv => new Vector2(uv.X, 1f - uv.Y))
                    ?? Enumerable.Repeat(Vector2.Zero, places.Count)
            );
            colors.AddRange(ColorsOf(part, places.Count));
            if (skin != null)
                AddBones(part, places.Count);
        }

        var mesh = new Mesh(source.Name ?? "Mesh")
        {
            VertexCount = positions.Count,
            Positions = [.. positions],
            Normals = [.. normals],
            Uvs = uvs.Exists(static uv => uv != Vector2.Zero) ? [.. uvs] : null,
            Colors = colors.Exists(static color => color != Color.White) ? [.. colors] : null,
            Indices = [.. indices],
            SubMeshes = [.. parts],
        };
        if (skin != null)
        {
            // These lists belong together: a number n in BoneIndices means BoneNames[n] and
            // BindPoses[n], which is why both are built from the same order of joints.
            mesh.BoneIndices = [.. bones];
            mesh.BoneWeights = [.. shares];
            mesh.BoneNames = [.. used.Select(joint => skin.Joints[joint].Name)];
            mesh.BindPoses = [.. used.Select(joint => Mirrored.Matrix(skin.InverseBindMatrices[joint]))];
        }
        mesh.FindBounds();
        return mesh;

        // Bones that move no vertices are left out.
        void AddBones(MeshPrimitive part, int count)
        {
            IReadOnlyList<Numerics.Vector4>? joints = part.GetVertexAccessor("JOINTS_0")?.AsVector4Array();
            IReadOnlyList<Numerics.Vector4>? weights = part.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array();
            if (joints == null || weights == null)
                throw new InvalidDataException(
                    $"mesh {source.Name} has a skeleton but nothing that ties it to the bones"
                );
            for (int i = 0; i < count; i++)
            {
                // A joint without weight gets 0 and isn't added to the list. If the first vertex
                // has joints 7, 3, 0, 0 with weights 0.6, 0.4, 0, 0, it stores 0, 1, 0, 0, and the
                // list is then 7, 3.
                for (int k = 0; k < 4; k++)
                    bones.Add(weights[i][k] > 0f ? Place((int)joints[i][k]) : (byte)0);
                shares.Add(new(weights[i].X, weights[i].Y, weights[i].Z, weights[i].W));
            }
        }

        byte Place(int joint)
        {
            int place = used.IndexOf(joint);
            if (place < 0)
            {
                place = used.Count;
                used.Add(joint);
            }
            // Numbers go up to 255. One more bone in use throws an OverflowException instead of
            // wrapping round to bone 0.
            return checked((byte)place);
        }
    }

    /// <summary>The vertex colours times the material's colour, converted from glTF's linear light to sRGB.</summary>
    private static IEnumerable<Color> ColorsOf(MeshPrimitive part, int count)
    {
        // Without a material colour this is white, so the vertex colours stay as they are.
        Numerics.Vector4 whole = part.Material?.FindChannel("BaseColor")?.Color ?? Numerics.Vector4.One;
        IReadOnlyList<Numerics.Vector4>? corners = part.GetVertexAccessor("COLOR_0")?.AsColorArray();
        return Enumerable
            .Range(0, count)
            .Select(i => corners == null ? whole : corners[i] * whole)
            .Select(static color => new Color(Shown(color.X), Shown(color.Y), Shown(color.Z), color.W));
    }

    /// <summary>
    /// The sRGB curve: a straight line for dark values, a power above it. Light of 0.002 gives
    /// about 0.026, and 0.5 gives about 0.735. Alpha doesn't pass through here.
    /// </summary>
    private static float Shown(float light) =>
        light <= 0.0031308f ? light * 12.92f : 1.055f * Mathf.Pow(light, 1f / 2.4f) - 0.055f;

    /// <summary>
    /// Sums the cross products of the triangles around each vertex and normalizes the sum. A cross
    /// product is as long as twice the triangle's area, so large triangles count for more. The
    /// corners are already swapped, which makes the result point outwards in mirrored coordinates.
    /// </summary>
    private static Vector3[] FindNormals(List<Vector3> positions, int first, List<int> indices, int firstIndex)
    {
        var normals = new Vector3[positions.Count - first];
        for (int i = firstIndex; i < indices.Count; i += 3)
        {
            Vector3 a = positions[indices[i]];
            Vector3 outward = Vector3.Cross(positions[indices[i + 1]] - a, positions[indices[i + 2]] - a);
            for (int k = i; k < i + 3; k++)
                normals[indices[k] - first] += outward;
        }
        return [.. normals.Select(static normal => normal.Normalized)];
    }
}
