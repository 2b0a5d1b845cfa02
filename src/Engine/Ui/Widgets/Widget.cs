namespace Engine;

public enum Pivot
{
    Center,
    TopLeft,
    Top,
    TopRight,
    Left,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

/// <summary>
/// A rectangle in a panel. It draws nothing itself, but can be touched and be the target of anchors. Widgets of higher
/// depth are drawn over others; at equal depth, later ones in the hierarchy over earlier ones.
/// </summary>
public partial class Widget : Component, IArea
{
    private int width = 100;
    private int height = 100;
    private int areaVersion;
    private int anchorVersion;
    private int depth;
    private Pivot pivot;
    private Color color = Color.White;

    public int Width
    {
        get
        {
            UpdateSize();
            return width;
        }
        set => SetSize(value, height);
    }

    public int Height
    {
        get
        {
            UpdateSize();
            return height;
        }
        set => SetSize(width, value);
    }

    public int Depth
    {
        get => depth;
        set
        {
            if (depth == value)
                return;
            depth = value;
            Panel?.NoteTreeChange();
        }
    }

    /// <summary>The point of the rectangle that is at the object's position.</summary>
    public Pivot Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            pivot = value;
            NoteAreaChange();
        }
    }

    public Color Color
    {
        get => color;
        set
        {
            if (color.Equals(value))
                return;
            bool fades = color.a != value.a;
            color = value;
            NoteChange();
            if (fades)
                Panel?.NoteFadeBelow(Transform);
        }
    }

    /// <summary>The colour's alpha. It also applies to the widgets below.</summary>
    [NotData]
    public float Alpha
    {
        get => color.a;
        set => Color = color.WithAlpha(value);
    }

    /// <summary>The alpha multiplied by that of all ancestors.</summary>
    public float FinalAlpha => color.a * (Above?.FinalAlpha ?? Panel?.FinalAlpha ?? 1f);

    /// <summary>The pivot from 0 (left, bottom) to 1.</summary>
    public Vector2 PivotOffset => OffsetOf(pivot);

    /// <summary>The rectangle in the object's own space.</summary>
    public Rect Area
    {
        get
        {
            UpdateSize();
            Vector2 offset = PivotOffset;
            return new(-offset.x * width, -offset.y * height, width, height);
        }
    }

    /// <summary>Lower left, upper left, upper right, lower right, in the object's own space.</summary>
    public Vector3[] LocalCorners
    {
        get
        {
            Rect area = Area;
            return
            [
                new(area.XMin, area.YMin, 0f),
                new(area.XMin, area.YMax, 0f),
                new(area.XMax, area.YMax, 0f),
                new(area.XMax, area.YMin, 0f),
            ];
        }
    }

    public Vector3[] WorldCorners => Array.ConvertAll(LocalCorners, Transform.TransformPoint);

    public Anchors Anchors { get; set; } = new();
    public bool IsAnchored => Anchors.IsUsed;

    /// <summary>Raised when the size was set from outside.</summary>
    internal event Action? Resized;

    /// <summary>The panel that shows it; set while it runs.</summary>
    public Panel? Panel { get; internal set; }

    int IArea.AreaVersion
    {
        get
        {
            UpdateSize();
            return areaVersion;
        }
    }

    public void SetSize(int newWidth, int newHeight)
    {
        newWidth = System.Math.Max(newWidth, 0);
        newHeight = System.Math.Max(newHeight, 0);
        if (newWidth == width && newHeight == height)
            return;
        width = newWidth;
        height = newHeight;
        NoteAreaChange();
        Resized?.Invoke();
    }

    /// <summary>Anchors all four edges to those of another object, at distances in units.</summary>
    public void SetAnchor(SceneObject? target, int left = 0, int bottom = 0, int right = 0, int top = 0)
    {
        Anchors.Set(target, left, bottom, right, top);
        UpdateAnchors();
    }

    /// <summary>Applies the anchors at once; otherwise that happens before the next drawing.</summary>
    public void UpdateAnchors()
    {
        if (!Anchors.IsUsed)
            return;
        Rect area = Area;
        Vector3 position = Transform.LocalPosition;
        Rect now = area with { x = area.x + position.x, y = area.y + position.y };
        Rect wanted = Anchors.Apply(Transform.Parent, now);
        // Whole units keep pictures sharp.
        float left = Whole(wanted.XMin);
        float bottom = Whole(wanted.YMin);
        bool isResized = wanted.width != now.width || wanted.height != now.height;
        int newWidth = isResized ? (int)(Whole(wanted.XMax) - left) : width;
        int newHeight = isResized ? (int)(Whole(wanted.YMax) - bottom) : height;

        Vector2 offset = PivotOffset;
        var place = new Vector3(left + offset.x * newWidth, bottom + offset.y * newHeight, position.z);
        if (place.x != position.x || place.y != position.y)
            Transform.LocalPosition = place;
        SetSize(newWidth, newHeight);
        anchorVersion = FindAnchorVersion();
        if (!IsFollowed)
            Panel?.NoteTreeChange();
    }

    /// <summary>Rounds halves up, so that adjacent widgets have no gap.</summary>
    private static float Whole(float value) => MathF.Floor(value + 0.5f);

    /// <summary>The panel has listed the widget as anchored.</summary>
    internal bool IsFollowed { get; set; }

    /// <summary>Applies the anchors if anything they depend on has changed; true if so.</summary>
    internal bool CheckAnchors()
    {
        if (FindAnchorVersion() == anchorVersion)
            return false;
        UpdateAnchors();
        return true;
    }

    private int FindAnchorVersion() =>
        unchecked(Anchors.VersionFor(Transform.Parent) * 31 + Transform.LocalVersion * 17 + areaVersion);

    protected internal override void OnEnabled() => NoteTreeChange();

    protected internal override void OnDisabled() => NoteTreeChange();

    /// <summary>Updates a size that depends on the content.</summary>
    protected virtual void UpdateSize() { }

    /// <summary>Sets a size that was calculated from the content.</summary>
    protected void AdoptSize(int newWidth, int newHeight)
    {
        if (newWidth == width && newHeight == height)
            return;
        width = newWidth;
        height = newHeight;
        NoteAreaChange();
    }

    internal static Vector2 OffsetOf(Pivot pivot) =>
        new(
            pivot switch
            {
                Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft => 0f,
                Pivot.TopRight or Pivot.Right or Pivot.BottomRight => 1f,
                _ => 0.5f,
            },
            pivot switch
            {
                Pivot.BottomLeft or Pivot.Bottom or Pivot.BottomRight => 0f,
                Pivot.TopLeft or Pivot.Top or Pivot.TopRight => 1f,
                _ => 0.5f,
            }
        );

    private void NoteTreeChange()
    {
        if (!Panel.IsAlive())
            Panel = SceneObject.GetComponentInParent<Panel>();
        Panel?.NoteTreeChange();
    }

    /// <summary>The size as last set or calculated, without updating it: for use during the calculation.</summary>
    protected (int Width, int Height) KnownSize => (width, height);

    private void NoteAreaChange()
    {
        areaVersion++;
        Panel?.NoteAreaChange();
        NoteChange();
    }
}
