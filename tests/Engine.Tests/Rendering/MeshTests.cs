/*
 * Checks that a mesh survives being written and read, and that reading refuses damaged data.
 * Writing accepts a mesh with wrong contents, so the tests spoil a figure, store it and expect the
 * reader to throw.
 */
using Engine;

public class MeshTests
{
    /// <summary>
    /// Builds a new mesh on each call, so a test can spoil its own. Each of the three corners has
    /// four bone indices and four weights; Uvs stays unset to show that null comes back as null.
    /// </summary>
    private static Mesh Figure() =>
        new("Figure")
        {
            VertexCount = 3,
            Positions = [new(0f, 0f, 0f), new(1f, 0f, 0f), new(0f, 2f, 3f)],
            Normals = [Vector3.Up, Vector3.Up, Vector3.Up],
            Colors = [Color.Red, Color.Green, Color.Blue],
            BoneIndices = [0, 1, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0],
            BoneWeights = [new(0.5f, 0.5f, 0f, 0f), new(1f, 0f, 0f, 0f), new(1f, 0f, 0f, 0f)],
            BoneNames = ["Hips", "Head"],
            BindPoses = [Matrix4x4.Identity, Matrix4x4.Pose(Vector3.Up, Quaternion.Identity, Vector3.One)],
            Indices = [0, 1, 2],
            SubMeshes = [new(0, 3)],
        };

    private static byte[] Stored(Mesh mesh)
    {
        var stream = new MemoryStream();
        mesh.Write(stream);
        return stream.ToArray();
    }

    [Fact]
    public void A_mesh_comes_back_as_it_was_stored()
    {
        Mesh mesh = Figure();
        Mesh read = Mesh.Read(new MemoryStream(Stored(mesh)), "Figure");

        Assert.Equal(Stored(mesh), Stored(read));
        Assert.Equal(["Hips", "Head"], read.BoneNames);
        Assert.Equal((null, Color.Blue), (read.Uvs, read.Colors![2]));
        Assert.Equal(Bounds.MinMax(Vector3.Zero, new(1f, 2f, 3f)), read.Bounds);
    }

    [Fact]
    public void A_damaged_mesh_is_refused()
    {
        byte[] whole = Stored(Figure());
        // Tries each shorter length, from empty to one byte missing.
        for (int length = 0; length < whole.Length; length++)
            Assert.Throws<InvalidDataException>(() => Mesh.Read(new MemoryStream(whole[..length]), "Cut"));

        Mesh wrong = Figure();
        // Three corners allow indices 0 to 2.
        wrong.Indices = [0, 1, 3];
        Assert.Throws<InvalidDataException>(() => Mesh.Read(new MemoryStream(Stored(wrong)), "Corner beyond the end"));
        wrong = Figure();
        // Entry 4 is the second corner's first bone; two bones allow only 0 and 1.
        wrong.BoneIndices![4] = 2;
        Assert.Throws<InvalidDataException>(() => Mesh.Read(new MemoryStream(Stored(wrong)), "Bone beyond the end"));
        wrong = Figure();
        wrong.SubMeshes = [.. wrong.SubMeshes, .. wrong.SubMeshes];
        Assert.Throws<InvalidDataException>(() => Mesh.Read(new MemoryStream(Stored(wrong)), "Parts used twice"));
    }
}
