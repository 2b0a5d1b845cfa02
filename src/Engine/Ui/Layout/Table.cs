namespace Engine;

/// <summary>Arranges children in rows and columns that fit their largest widget.</summary>
public sealed class Table : ChildLayout
{
    /// <summary>How many columns the table has; 0 for a single row.</summary>
    public int Columns { get; set; }

    /// <summary>The space around each cell.</summary>
    public Vector2 Padding { get; set; }

    /// <summary>The child's alignment within a larger cell.</summary>
    public Pivot CellPivot { get; set; } = Pivot.TopLeft;

    protected override void Place(List<Transform> children)
    {
        if (children.Count == 0)
            return;
        int columns = Columns > 0 ? System.Math.Min(Columns, children.Count) : children.Count;
        int rows = (children.Count + columns - 1) / columns;
        Bounds[] boxes = [.. children.Select(BoxOf)];
        var widths = new float[columns];
        var heights = new float[rows];
        for (int i = 0; i < boxes.Length; i++)
        {
            widths[i % columns] = MathF.Max(widths[i % columns], boxes[i].Size.x + Padding.x * 2f);
            heights[i / columns] = MathF.Max(heights[i / columns], boxes[i].Size.y + Padding.y * 2f);
        }

        Vector2 offset = OffsetOf(new(widths.Sum(), heights.Sum()));
        Vector2 side = Widget.OffsetOf(CellPivot);
        float top = offset.y;
        for (int row = 0; row < rows; row++)
        {
            float left = offset.x;
            for (int column = 0; column < columns && row * columns + column < children.Count; column++)
            {
                int i = row * columns + column;
                float roomX = widths[column] - Padding.x * 2f - boxes[i].Size.x;
                float roomY = heights[row] - Padding.y * 2f - boxes[i].Size.y;
                // From the child's position to the upper left corner of its bounds.
                Vector3 place = children[i].LocalPosition;
                float x = left + Padding.x + roomX * side.x - (boxes[i].Min.x - place.x);
                float y = top - Padding.y - roomY * (1f - side.y) - (boxes[i].Max.y - place.y);
                Move(children[i], x, y);
                left += widths[column];
            }
            top -= heights[row];
        }
    }

    private Bounds BoxOf(Transform child)
    {
        Bounds box = World.Ui.GetBounds(Transform, child, includeInactive: CountsInactive);
        return box == default ? new(child.LocalPosition, default) : box;
    }
}
