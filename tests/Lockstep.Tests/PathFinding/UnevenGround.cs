/*
 * Builds a grid of shifted vertices from a seed and leaves out about a quarter of its cells, so
 * that searches meet holes and uneven edges.
 */
using Lockstep.Math;

/// <summary>Makes random navmeshes with holes.</summary>
internal static class UnevenGround
{
    private const int Cells = 12;
    private const int Cell = 20000;

    /// <summary>How far it reaches along x and z, in raw values.</summary>
    public const int Size = Cells * Cell;

    public static string Describe(int seed)
    {
        var chance = new System.Random(seed);
        // A line moves by at most a quarter of a cell, so neighbouring lines can't cross and the
        // triangles keep their orientation.
        int Place(int line) => line * Cell + chance.Next(-Cell / 4, Cell / 4);
        List<LVector3> vertices = [];
        List<int> triangles = [];
        for (int x = 0; x <= Cells; x++)
        for (int z = 0; z <= Cells; z++)
        {
            int a = vertices.Count;
            vertices.Add(LVector3.FromRaw(Place(x), 0, Place(z)));
            // Vertices are numbered along z, Cells + 1 to a column: a + 1 is the next in z and a +
            // Cells + 1 the next in x. The number and order of random draws decide the mesh, so
            // changing them changes the digests in WayTests.
            if (x < Cells && z < Cells && chance.Next(4) > 0)
                triangles.AddRange([a, a + 1, a + Cells + 2, a, a + Cells + 2, a + Cells + 1]);
        }
        return NavMeshText.Of(triangles, vertices);
    }
}
