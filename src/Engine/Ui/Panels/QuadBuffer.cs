namespace Engine;

/// <summary>
/// Collects the quads of a panel's widgets as vertices in the panel's space. Widgets add them in their own space.
/// Characters from the glyph texture and parts of the main texture can be mixed.
/// </summary>
public sealed class QuadBuffer
{
    private static int[] sharedIndices = [];

    private Matrix4x4 place = Matrix4x4.Identity;

    /// <summary>Four vertices a rectangle: lower left, upper left, upper right, lower right.</summary>
    internal Vector3[] Positions = [];
    internal Vector2[] Uvs = [];
    internal Color[] Colors = [];

    public int Count { get; private set; }

    /// <summary>The glyph texture is the main texture, because the widget has a material of its own.</summary>
    internal bool HasOnlyLetters { get; private set; }

    /// <summary>The triangle indices of a number of quads.</summary>
    internal static int[] Indices(int quads)
    {
        if (sharedIndices.Length < quads * 6)
        {
            var longer = new int[System.Math.Max(quads, 64) * 2 * 6];
            for (int i = 0, vertex = 0; i < longer.Length; i += 6, vertex += 4)
            {
                longer[i] = longer[i + 3] = vertex;
                longer[i + 1] = vertex + 1;
                longer[i + 2] = longer[i + 4] = vertex + 2;
                longer[i + 5] = vertex + 3;
            }
            sharedIndices = longer;
        }
        return sharedIndices;
    }

    internal void Clear() => Count = 0;

    /// <summary>Starts a widget: the quads that follow are transformed from its space to the panel's.</summary>
    internal void Begin(in Matrix4x4 widgetToPanel, bool hasOnlyLetters)
    {
        place = widgetToPanel;
        HasOnlyLetters = hasOnlyLetters;
    }

    /// <summary>A part of the main texture, its corners 0 to 1 from the lower left.</summary>
    public void Add(Rect area, Rect uv, Color color) => Add(area, uv, color, color);

    /// <summary>Blends from one colour at the bottom to another at the top.</summary>
    public void Add(Rect area, Rect uv, Color bottom, Color top)
    {
        int first = Add(bottom, top);
        SetCorners(first, area, 0f);
        Uvs[first] = new(uv.x, uv.y);
        Uvs[first + 1] = new(uv.x, uv.y + uv.height);
        Uvs[first + 2] = new(uv.x + uv.width, uv.y + uv.height);
        Uvs[first + 3] = new(uv.x + uv.width, uv.y);
    }

    /// <summary>Adds a quad of any shape: lower left, upper left, upper right, lower right.</summary>
    public void Add(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> uvs, Color color)
    {
        int first = Add(color, color);
        for (int i = 0; i < 4; i++)
        {
            Positions[first + i] = Place(corners[i].x, corners[i].y);
            Uvs[first + i] = uvs[i];
        }
    }

    /// <summary>Adds a part of the glyph texture; for italics the upper edge leans to the right.</summary>
    internal void AddLetter(Rect area, Rect uv, Color bottom, Color top, float lean = 0f)
    {
        int first = Add(bottom, top);
        SetCorners(first, area, lean);
        // The shader recognises glyphs by their negative texture coordinates.
        float sign = HasOnlyLetters ? 1f : -1f;
        float offset = HasOnlyLetters ? 0f : -1f;
        float left = offset + sign * uv.x;
        float right = offset + sign * (uv.x + uv.width);
        Uvs[first] = new(left, uv.y);
        Uvs[first + 1] = new(left, uv.y + uv.height);
        Uvs[first + 2] = new(right, uv.y + uv.height);
        Uvs[first + 3] = new(right, uv.y);
    }

    /// <summary>Overwrites quads from an index on with those of another buffer.</summary>
    internal void Replace(int firstQuad, QuadBuffer other)
    {
        int vertices = other.Count * 4;
        Array.Copy(other.Positions, 0, Positions, firstQuad * 4, vertices);
        Array.Copy(other.Uvs, 0, Uvs, firstQuad * 4, vertices);
        Array.Copy(other.Colors, 0, Colors, firstQuad * 4, vertices);
    }

    private void SetCorners(int first, Rect area, float lean)
    {
        Positions[first] = Place(area.x, area.y);
        Positions[first + 1] = Place(area.x + lean, area.y + area.height);
        Positions[first + 2] = Place(area.x + area.width + lean, area.y + area.height);
        Positions[first + 3] = Place(area.x + area.width, area.y);
    }

    private Vector3 Place(float x, float y) =>
        new(
            place.m00 * x + place.m01 * y + place.m03,
            place.m10 * x + place.m11 * y + place.m13,
            place.m20 * x + place.m21 * y + place.m23
        );

    private int Add(Color bottom, Color top)
    {
        int first = Count * 4;
        if (first + 4 > Positions.Length)
            Grow();
        Colors[first] = bottom;
        Colors[first + 1] = top;
        Colors[first + 2] = top;
        Colors[first + 3] = bottom;
        Count++;
        return first;
    }

    private void Grow()
    {
        int length = System.Math.Max(Positions.Length * 2, 64);
        Array.Resize(ref Positions, length);
        Array.Resize(ref Uvs, length);
        Array.Resize(ref Colors, length);
    }
}
