namespace Engine;

/// <summary>Arranges children in cells of equal size, each with its position in the centre of a cell.</summary>
public sealed class Grid : ChildLayout
{
    public float CellWidth { get; set; } = 100f;
    public float CellHeight { get; set; } = 100f;

    /// <summary>Cells per row, or per column with <see cref="GoesDown"/>; 0 for no limit.</summary>
    public int MaxPerLine { get; set; }

    /// <summary>Fills columns from top to bottom in place of rows.</summary>
    public bool GoesDown { get; set; }

    protected override void Place(List<Transform> children)
    {
        if (children.Count == 0)
            return;
        int perLine = MaxPerLine > 0 ? System.Math.Min(MaxPerLine, children.Count) : children.Count;
        int lines = (children.Count + perLine - 1) / perLine;
        (int columns, int rows) = GoesDown ? (lines, perLine) : (perLine, lines);
        Vector2 offset = OffsetOf(new(columns * CellWidth, rows * CellHeight));
        for (int i = 0; i < children.Count; i++)
        {
            (int column, int row) = GoesDown ? (i / perLine, i % perLine) : (i % perLine, i / perLine);
            Move(children[i], offset.x + (column + 0.5f) * CellWidth, offset.y - (row + 0.5f) * CellHeight);
        }
    }
}
