using Engine;

namespace Art;

/// <summary>Renders a model from one side without perspective, for portraits and maps.</summary>
public sealed class Photo
{
    /// <summary>The number of samples per pixel in each direction, for smooth edges.</summary>
    private const int Fineness = 3;

    private static readonly Vector3 ToSun = new Vector3(-0.45f, 0.75f, 0.6f).Normalized;

    private readonly int side;
    private readonly Color[] colors;
    private readonly float[] depths;

    /// <param name="model">The model to show, without the objects attached to it.</param>
    /// <param name="pixels">The picture's width and height.</param>
    /// <param name="center">The point in the centre of the picture.</param>
    /// <param name="reach">From there to the picture's edges, in metres.</param>
    /// <param name="heading">How far the model turns to its left, in degrees. At 0 it faces the camera.</param>
    /// <param name="pitch">How far the camera looks down.</param>
    public Photo(Model model, int pixels, Vector3 center, float reach, float heading = 0f, float pitch = 0f)
    {
        side = pixels * Fineness;
        colors = new Color[side * side];
        depths = new float[side * side];
        Array.Fill(depths, float.MaxValue);
        // The camera looks along z, so the model turns its face to it.
        Quaternion turn = Quaternion.Euler(-pitch, 0f, 0f) * Quaternion.Euler(0f, 180f - heading, 0f);
        foreach (Part part in model.Parts.Where(static part => part.On is null))
        {
            Vector3[] normals = part.Solid.Normals();
            for (int i = 0; i < part.Solid.TriangleCount; i++)
                Draw(part, normals, i * 3, center, reach, turn);
        }
    }

    /// <summary>The colour at a place of the drawing square, from -1 to 1; clear beside the model.</summary>
    public Color At(Vector2 point)
    {
        int left = (int)MathF.Floor((point.x + 1f) / 2f * side) - Fineness / 2;
        int top = (int)MathF.Floor((1f - point.y) / 2f * side) - Fineness / 2;
        Color sum = default;
        for (int row = top; row < top + Fineness; row++)
        for (int column = left; column < left + Fineness; column++)
        {
            if (row >= 0 && row < side && column >= 0 && column < side)
                sum += colors[row * side + column];
        }
        // Clear samples are black and must not darken the others.
        return sum.a == 0f ? default : (sum * (1f / sum.a)).WithAlpha(sum.a / (Fineness * Fineness));
    }

    private void Draw(Part part, Vector3[] normals, int first, Vector3 center, float reach, Quaternion turn)
    {
        Span<Vector3> spots = stackalloc Vector3[3];
        for (int i = 0; i < 3; i++)
        {
            Vector3 seen = turn * (part.Solid.Corners[first + i].Point - center) / reach;
            spots[i] = new((seen.x + 1f) / 2f * side, (1f - seen.y) / 2f * side, seen.z);
        }
        (Vector3 a, Vector3 b, Vector3 c) = (spots[0], spots[1], spots[2]);
        float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
        bool isFlat = part.Material is Materials.Faceted or Materials.Leaves;
        Vector3 facet = normals[first] + normals[first + 1] + normals[first + 2];
        if (area == 0f || area < 0f && part.Material != Materials.Grass)
            return;
        int last = (int)MathF.Min(side - 1, MathF.Max(a.y, MathF.Max(b.y, c.y)));
        int right = (int)MathF.Min(side - 1, MathF.Max(a.x, MathF.Max(b.x, c.x)));
        for (int row = (int)MathF.Max(0f, MathF.Min(a.y, MathF.Min(b.y, c.y))); row <= last; row++)
        for (int column = (int)MathF.Max(0f, MathF.Min(a.x, MathF.Min(b.x, c.x))); column <= right; column++)
        {
            (float x, float y) = (column + 0.5f, row + 0.5f);
            float shareB = ((x - a.x) * (c.y - a.y) - (y - a.y) * (c.x - a.x)) / area;
            float shareC = ((b.x - a.x) * (y - a.y) - (b.y - a.y) * (x - a.x)) / area;
            float shareA = 1f - shareB - shareC;
            float depth = a.z * shareA + b.z * shareB + c.z * shareC;
            int spot = row * side + column;
            if (shareA < 0f || shareB < 0f || shareC < 0f || depth >= depths[spot])
                continue;
            depths[spot] = depth;
            Vector3 normal = isFlat
                ? facet
                : normals[first] * shareA + normals[first + 1] * shareB + normals[first + 2] * shareC;
            Color color =
                part.Solid.Corners[first].Color * shareA
                + part.Solid.Corners[first + 1].Color * shareB
                + part.Solid.Corners[first + 2].Color * shareC;
            colors[spot] = part.Material == Materials.Glow ? color.WithAlpha(1f) : Lit(color, turn * normal.Normalized);
        }
    }

    /// <summary>Warm light from the upper left, and a cool one from behind that draws the outline.</summary>
    private static Color Lit(Color color, Vector3 normal)
    {
        var towards = new Vector3(normal.x, normal.y, -normal.z);
        float sun = MathF.Max(0f, Vector3.Dot(towards, ToSun));
        float rim = Mathf.Pow(1f - MathF.Max(0f, towards.z), 3f) * 0.25f;
        float sky = 0.72f + 0.12f * towards.y;
        return new(
            color.r * (sky + 0.44f * sun) + rim * 0.5f,
            color.g * (sky + 0.4f * sun) + rim * 0.6f,
            color.b * (sky + 0.04f + 0.32f * sun) + rim * 0.8f,
            1f
        );
    }
}
