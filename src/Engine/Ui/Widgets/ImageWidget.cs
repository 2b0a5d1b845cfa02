namespace Engine;

public enum ImageKind
{
    /// <summary>Stretches the picture as a whole.</summary>
    Simple,

    /// <summary>Borders keep their size; only the parts between them are stretched.</summary>
    Sliced,

    /// <summary>Repeated in its natural size.</summary>
    Tiled,

    /// <summary>Shows only as much as <see cref="ImageWidget.FillAmount"/> says.</summary>
    Filled,

    /// <summary>Like <see cref="Sliced"/>, but each part can be stretched, tiled or left out.</summary>
    Advanced,
}

public enum FillDirection
{
    Horizontal,
    Vertical,

    /// <summary>A quarter turn round the lower left corner.</summary>
    Radial90,

    /// <summary>Half a turn round the middle of the lower edge.</summary>
    Radial180,

    /// <summary>A full turn round the centre, beginning at the top.</summary>
    Radial360,
}

public enum PartKind
{
    Stretched,
    Tiled,
    Hidden,
}

/// <summary>A widget that shows a picture. Subclasses say which one.</summary>
public abstract partial class ImageWidget : Widget
{
    private ImageKind kind;
    private float fillAmount = 1f;
    private FillDirection fillDirection;
    private bool isFillInverted;

    public ImageKind Kind
    {
        get => kind;
        set => Change(ref kind, value);
    }

    /// <summary>The visible part of the picture, 0 to 1. A sliced picture is shortened instead of cut.</summary>
    public float FillAmount
    {
        get => fillAmount;
        set => Change(ref fillAmount, Mathf.Clamp01(value));
    }

    public FillDirection FillDirection
    {
        get => fillDirection;
        set => Change(ref fillDirection, value);
    }

    /// <summary>Fills from the other side.</summary>
    public bool IsFillInverted
    {
        get => isFillInverted;
        set => Change(ref isFillInverted, value);
    }

    // How each part of an <see cref="Advanced"/> picture is drawn.
    public PartKind CenterKind
    {
        get;
        set => Change(ref field, value);
    }
    public PartKind LeftKind
    {
        get;
        set => Change(ref field, value);
    }
    public PartKind RightKind
    {
        get;
        set => Change(ref field, value);
    }
    public PartKind BottomKind
    {
        get;
        set => Change(ref field, value);
    }
    public PartKind TopKind
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The edges that keep their size, in pixels: left, bottom, right, top.</summary>
    public abstract Vector4 Border { get; }

    /// <summary>The picture's natural size in units.</summary>
    public abstract Vector2 NaturalSize { get; }

    /// <summary>The part of the texture that the widget shows.</summary>
    protected abstract Rect Uv { get; }

    /// <summary>Resizes the widget to the picture's natural size.</summary>
    public void SnapToPicture()
    {
        Vector2 size = NaturalSize;
        if (size.x > 0f)
            SetSize(Mathf.RoundToInt(size.x), Mathf.RoundToInt(size.y));
    }

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        NoteChange();
    }
}
