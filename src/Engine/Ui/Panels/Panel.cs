namespace Engine;

public enum PanelClipping
{
    None,

    /// <summary>Shows the content through a mask texture laid over the clip region.</summary>
    TextureMask,

    /// <summary>Shows only the content within the clip region.</summary>
    SoftClip,

    /// <summary>Shows everything; scroll views keep their content in the region all the same.</summary>
    ConstrainOnly,
}

/// <summary>
/// Draws the widgets below it in few draw calls. Panels of higher depth are drawn over others. While its widgets don't
/// change nothing is rebuilt, even when the panel moves.
/// </summary>
public sealed partial class Panel : Renderer, IArea, IMoveWatcher
{
    private int depth;
    private PanelClipping clipping;
    private Vector4 clipRegion = new(0f, 0f, 300f, 300f);
    private Vector2 clipOffset;
    private int areaVersion;

    public int Depth
    {
        get => depth;
        set
        {
            depth = value;
            World.Ui.NotePanelOrderChange();
        }
    }

    /// <summary>The opacity of the whole panel, 0 to 1.</summary>
    public float Alpha { get; set; } = 1f;

    public float FinalAlpha => Alpha * (Above?.FinalAlpha ?? Parent?.FinalAlpha ?? 1f);

    public PanelClipping Clipping
    {
        get => clipping;
        set
        {
            clipping = value;
            NoteRegionChange();
        }
    }

    public bool Clips => clipping is PanelClipping.SoftClip or PanelClipping.TextureMask;

    /// <summary>Without <see cref="ClipOffset"/>, in the panel's space: centre x and y, width and height.</summary>
    public Vector4 ClipRegion
    {
        get => clipRegion;
        set
        {
            clipRegion = value;
            NoteRegionChange();
        }
    }

    /// <summary>Moves the clip region. Scroll views keep it in place on the screen this way.</summary>
    public Vector2 ClipOffset
    {
        get => clipOffset;
        set
        {
            clipOffset = value;
            NoteRegionChange();
        }
    }

    /// <summary>The width, in units, over which the content fades out at the edges.</summary>
    public Vector2 ClipSoftness { get; set; }

    /// <summary>The picture of <see cref="PanelClipping.TextureMask"/>.</summary>
    public Texture? ClipTexture { get; set; }

    /// <summary>The clip region with <see cref="ClipOffset"/>: centre x and y, width and height.</summary>
    public Vector4 FinalClipRegion =>
        clipping == PanelClipping.None
            ? FromRect(ScreenArea)
            : new(clipRegion.x + clipOffset.x, clipRegion.y + clipOffset.y, clipRegion.z, clipRegion.w);

    /// <summary>The region as draw calls get it: centre x and y, half the width and half the height.</summary>
    public Vector4 DrawCallClipRange
    {
        get
        {
            Vector4 region = FinalClipRegion;
            return new(region.x, region.y, region.z / 2f, region.w / 2f);
        }
    }

    /// <summary>The region as a rectangle; without clipping, the whole screen.</summary>
    public Rect Area
    {
        get
        {
            Vector4 region = FinalClipRegion;
            return new(region.x - region.z / 2f, region.y - region.w / 2f, region.z, region.w);
        }
    }

    public float Width => FinalClipRegion.z;
    public float Height => FinalClipRegion.w;

    /// <summary>The panel that contains this one; null for none.</summary>
    public Panel? Parent { get; private set; }

    public UiRoot? Root { get; private set; }

    /// <summary>Screen pixels per unit.</summary>
    public float PixelsPerUnit => Root.IsAlive() ? Root.PixelsPerUnit : 1f;

    int IArea.AreaVersion => areaVersion + (clipping == PanelClipping.None ? World.Ui.ScreenVersion : 0);

    private Widget? Above { get; set; }

    /// <summary>The root's rectangle in the panel's own space.</summary>
    private Rect ScreenArea
    {
        get
        {
            UiRoot? root = Root.OrNone() ?? SceneObject.GetComponentInParent<UiRoot>();
            if (root == null)
                return new(
                    clipRegion.x - clipRegion.z / 2f,
                    clipRegion.y - clipRegion.w / 2f,
                    clipRegion.z,
                    clipRegion.w
                );
            Vector3 half = new(root.ActiveWidth / 2f, root.ActiveHeight / 2f, 0f);
            if (Transform == root.Transform)
                return new(-half.x, -half.y, half.x * 2f, half.y * 2f);
            Matrix4x4 worldToPanel = Transform.WorldToLocal;
            Vector2 low = worldToPanel.TransformPoint(root.Transform.TransformPoint(-half));
            Vector2 high = worldToPanel.TransformPoint(root.Transform.TransformPoint(half));
            return Rect.MinMax(low.x, low.y, high.x, high.y);
        }
    }

    /// <summary>Updates the layout at once; otherwise that happens before the next drawing.</summary>
    public void Refresh() => World.Ui.Refresh();

    protected internal override void OnEnabled()
    {
        CastsShadows = false;
        ReceivesShadows = false;
        Transform.Watcher = this;
        World.Ui.Add(this);
        NoteTreeChange();
    }

    protected internal override void OnDisabled() => World.Ui.Remove(this);

    private void NoteRegionChange()
    {
        areaVersion++;
        hasRegionChanged = true;
        World.Ui.NoteAreaChange();
    }

    private static Vector4 FromRect(Rect rect) => new(rect.Center.x, rect.Center.y, rect.width, rect.height);
}
