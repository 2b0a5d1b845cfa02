/*
 * Collects coloured shapes as triangles in three lists that ToMesh turns into a single mesh. Lines
 * and dots are both reduced to AddArea, the only method that adds to the lists, so positions and
 * colors always have the same length.
 */
using Engine;

/// <summary>Flat lines and areas on the ground, collected to be drawn as one mesh.</summary>
internal class GroundSketch
{
    private readonly List<Vector3> positions = [];
    private readonly List<Color> colors = [];
    private readonly List<int> indices = [];

    /// <param name="corners">Clockwise as seen from above.</param>
    public void AddArea(Color color, params ReadOnlySpan<Vector3> corners)
    {
        // A fan around the first corner: four corners give (0, 1, 2) and (0, 2, 3), shifted by the
        // points already present. This must run before the corners are added, as that shift is the
        // old count.
        for (int i = 2; i < corners.Length; i++)
            indices.AddRange([positions.Count, positions.Count + i - 1, positions.Count + i]);
        foreach (Vector3 corner in corners)
        {
            positions.Add(corner);
            colors.Add(color);
        }
    }

    public void AddLine(Color color, float width, Vector3 from, Vector3 to)
    {
        // Each end is lengthened by half the width, so lines that meet at an angle overlap instead
        // of leaving a notch.
        Vector3 half = (to - from).Normalized * (width / 2f);
        var side = new Vector3(-half.z, 0f, half.x);
        AddArea(color, from - half + side, to + half + side, to + half - side, from - half - side);
    }

    public void AddDot(Color color, float radius, Vector3 center)
    {
        const int sides = 16;
        Span<Vector3> corners = stackalloc Vector3[sides];
        for (int i = 0; i < sides; i++)
        {
            (float sin, float cos) = Mathf.SinCos(i * MathF.Tau / sides);
            // Sine for x and cosine for z start at +z and turn towards +x, which is the clockwise
            // order that AddArea expects.
            corners[i] = center + new Vector3(sin, 0f, cos) * radius;
        }
        AddArea(color, corners);
    }

    public Mesh ToMesh(string name)
    {
        var mesh = new Mesh(name)
        {
            VertexCount = positions.Count,
            Positions = [.. positions],
            Colors = [.. colors],
            Indices = [.. indices],
            SubMeshes = [new(0, indices.Count)],
        };
        mesh.FindBounds();
        return mesh;
    }
}
