using Lockstep.Math;

/// <summary>Writes small navmeshes.</summary>
internal static class NavMeshText
{
    /// <summary>Three squares around a corner, first to the right and then up.</summary>
    public static readonly string L = Squares(10, (0, 0), (10, 0), (10, 10));

    /// <summary>Squares with their lower left corners. Each has two triangles and vertices of its own.</summary>
    public static string Squares(int size, params (int X, int Z)[] corners) =>
        Of(
            corners.SelectMany((_, i) => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => i * 4 + corner)),
            corners.SelectMany(at =>
                new[]
                {
                    new LVector3(at.X, 0, at.Z),
                    new LVector3(at.X, 0, at.Z + size),
                    new LVector3(at.X + size, 0, at.Z + size),
                    new LVector3(at.X + size, 0, at.Z),
                }
            )
        );

    public static string Of(IEnumerable<int> triangles, IEnumerable<LVector3> vertices)
    {
        IEnumerable<string> places = vertices.Select(v => $$"""{ "x": {{v._x}}, "y": {{v._y}}, "z": {{v._z}} }""");
        return $$"""
            {
              "mapID": 7,
              "pathTriangles": [{{string.Join(", ", triangles)}}],
              "pathVertices": [{{string.Join(", ", places)}}]
            }
            """;
    }
}
