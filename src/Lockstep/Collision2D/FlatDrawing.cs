/*
 * Collects coloured triangles in three lists and hands them to a mesh in one go. Shapes and lines
 * all end in Fill, which appends corners and the indices that join them. Positions and tones grow
 * together, one tone for each position. MoveTo empties the lists, so one instance can be filled
 * again for the next mesh.
 */
using Engine;
using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>Lines and filled outlines on the ground plane, to be looked at from above.</summary>
internal sealed class FlatDrawing
{
    private const int CircleCorners = 48;
    private const float RimWidth = 0.12f;

    // Drawn slightly above the shape.
    private const float RimHeight = 0.01f;
    private static readonly Color RimTone = new(0.7f, 0.7f, 0.72f);

    private readonly List<Vector3> positions = [];
    private readonly List<Color> tones = [];
    private readonly List<int> indices = [];

    /// <summary>A circle or a box around the origin, with a darker rim.</summary>
    public void Add(CBaseShape shape, float height)
    {
        // Any other shape has no corners, and then neither the fill nor the rim adds anything.
        Vector2[] corners = shape switch
        {
            CAABB box => [.. box.vertexes.Select(static corner => corner.ToVector2())],
            CCircle circle =>
            [
                .. Enumerable.Range(0, CircleCorners).Select(i => OnCircle(i) * circle.radius.ToFloat()),
            ],
            _ => [],
        };
        Fill(corners, height, Color.White);
        for (int i = 0; i < corners.Length; i++)
            AddLine(corners[i], corners[(i + 1) % corners.Length], RimWidth, height + RimHeight, RimTone);

        // Steps of 360 / 48 = 7.5 degrees, counter-clockwise as Fill needs: corner 0 is (1, 0),
        // corner 12 is (0, 1).
        static Vector2 OnCircle(int corner)
        {
            (float sin, float cos) = Mathf.SinCos(corner * MathF.Tau / CircleCorners);
            return new(cos, sin);
        }
    }

    public void AddLine(Vector2 from, Vector2 to, float width) => AddLine(from, to, width, 0f, Color.White);

    /// <summary>Writes everything drawn so far into a mesh, and clears the drawing.</summary>
    public void MoveTo(Mesh mesh)
    {
        // The mesh gets copies of the lists, so clearing them below doesn't empty it.
        mesh.VertexCount = positions.Count;
        mesh.Positions = [.. positions];
        mesh.Colors = [.. tones];
        mesh.Indices = [.. indices];
        mesh.SubMeshes = [new(0, indices.Count)];
        mesh.FindBounds();
        mesh.Touch();
        positions.Clear();
        tones.Clear();
        indices.Clear();
    }

    private void AddLine(Vector2 from, Vector2 to, float width, float height, Color tone)
    {
        // Both ends reach half a width further, which closes the corners where lines meet. From
        // (0, 0) to (4, 0) with width 2, the corners are (-1, -1), (5, -1), (5, 1) and (-1, 1).
        Vector2 ahead = (to - from).Normalized * (width / 2f);
        var left = new Vector2(-ahead.y, ahead.x);
        Fill([from - ahead - left, to + ahead - left, to + ahead + left, from - ahead + left], height, tone);
    }

    /// <summary>Fills a convex polygon, given counter-clockwise.</summary>
    private void Fill(ReadOnlySpan<Vector2> corners, float height, Color tone)
    {
        // Indices count from the start of the whole list, so they need the number of corners
        // already there.
        int first = positions.Count;
        foreach (Vector2 corner in corners)
        {
            positions.Add(new(corner.x, height, corner.y));
            tones.Add(tone);
        }
        // A fan around the first corner, wound opposite to the corners: four of them give 0, 2, 1
        // and 0, 3, 2. Fewer than three give no triangle.
        for (int i = 2; i < corners.Length; i++)
            indices.AddRange([first, first + i, first + i - 1]);
    }
}
