using Lockstep.Math;

/// <summary>Writes small navmeshes.</summary>
internal static class NavMeshText
{
    /// <summary>Around a corner: from the lower left square to the right, then up.</summary>
    public static readonly string L = Squares(10, (0, 0), (10, 0), (10, 10));

    /// <summary>Squares with the given lower left corners, each of two triangles.</summary>
    public static string Squares(int size, params (int X, int Z)[] corners)
    {
        string vertices = string.Join(
            ',',
            corners.SelectMany(at =>
                new[] { At(at.X, at.Z), At(at.X, at.Z + size), At(at.X + size, at.Z + size), At(at.X + size, at.Z) }
            )
        );
        string triangles = string.Join(
            ',',
            corners.SelectMany((_, i) => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => i * 4 + corner))
        );
        return Of(triangles, vertices);
    }

    public static string Of(string triangles, string vertices) =>
        $$"""{ "mapID": 7, "pathTriangles": [{{triangles}}], "pathVertices": [{{vertices}}] }""";

    public static string At(int x, int z, int y = 0) =>
        $$"""{ "x": {{x * LFloat.Precision}}, "y": {{y * LFloat.Precision}}, "z": {{z * LFloat.Precision}} }""";
}
