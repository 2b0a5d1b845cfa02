namespace Engine;

// A widget's drawing data, and what its panel caches about it.
public partial class Widget
{
    /// <summary>A material for this widget alone. It then has its own draw call.</summary>
    public Material? Material
    {
        get;
        set
        {
            field = value;
            NoteLookChange();
        }
    }

    /// <summary>Called with the material in use each time the widget's draw call is drawn.</summary>
    public Action<Material>? BeforeDraw
    {
        get;
        set
        {
            field = value;
            NoteLookChange();
        }
    }

    /// <summary>The draw call that contains the widget; null while it isn't drawn.</summary>
    public DrawCall? DrawCall { get; internal set; }

    public virtual Texture? MainTexture => null;

    /// <summary>The material to draw with; null for the default. Subclasses may use their atlas's material.</summary>
    protected internal virtual Material? DrawMaterial => Material.OrNone();

    protected internal virtual Shader? DrawShader => null;

    /// <summary>The nearest widget above it in the same panel.</summary>
    internal Widget? Above { get; set; }

    internal Matrix4x4 ToPanel { get; private set; } = Matrix4x4.Identity;
    internal Rect AreaInPanel { get; private set; }
    internal bool HasChanged { get; set; }
    internal bool IsShown { get; set; }
    internal int FirstQuad { get; set; }
    internal int QuadCount { get; set; }

    /// <summary>False if there is nothing to draw, for example without a text.</summary>
    protected internal virtual bool HasPicture => false;

    /// <summary>Adds the picture, in the widget's own space.</summary>
    protected virtual void Fill(QuadBuffer quads) { }

    /// <summary>The colour multiplied by <see cref="Tint"/>, with the alpha of all ancestors applied.</summary>
    protected Color FinalColor => color.WithAlpha(FinalAlpha) * Tint;

    /// <summary>The colour factor that a control sets for its state.</summary>
    internal Color Tint
    {
        get;
        set
        {
            if (field.Equals(value))
                return;
            field = value;
            NoteChange();
        }
    } = Color.White;

    /// <summary>Marks the quads as changed, while texture and material stay the same.</summary>
    protected internal void NoteChange()
    {
        if (!HasChanged)
            Panel?.NoteChange(this);
    }

    /// <summary>Makes the panel rebuild its draw calls after a change of texture or material.</summary>
    protected void NoteLookChange() => Panel?.NoteLookChange();

    internal void FillInto(QuadBuffer quads, bool hasOnlyLetters)
    {
        quads.Begin(ToPanel, hasOnlyLetters);
        Fill(quads);
    }

    private int placeVersion;

    /// <summary>Updates the widget's position within its panel.</summary>
    internal void Locate(Transform panel)
    {
        int version = 0;
        for (Transform? at = Transform; at != null && at != panel; at = at.Parent)
            version = version * -1640531535 + at.InstanceId * 31 + at.LocalVersion;
        if (version == placeVersion)
            return;
        placeVersion = version;
        Matrix4x4 place = LocalPlace(Transform);
        for (Transform? above = Transform.Parent; above != null && above != panel; above = above.Parent)
            place = LocalPlace(above) * place;
        ToPanel = Transform == panel ? Matrix4x4.Identity : place;
        UpdateAreaInPanel();
    }

    internal void UpdateAreaInPanel()
    {
        Rect area = Area;
        Vector3 center = ToPanel.TransformPoint(area.Center);
        float x = (MathF.Abs(ToPanel.m00) * area.width + MathF.Abs(ToPanel.m01) * area.height) / 2f;
        float y = (MathF.Abs(ToPanel.m10) * area.width + MathF.Abs(ToPanel.m11) * area.height) / 2f;
        AreaInPanel = new(center.x - x, center.y - y, x * 2f, y * 2f);
    }

    private static Matrix4x4 LocalPlace(Transform transform) =>
        Matrix4x4.Pose(transform.LocalPosition, transform.LocalRotation, transform.LocalScale);
}
