namespace Engine;

// The panel's picture: draw calls, each with the rectangles of neighbouring widgets.
public sealed partial class Panel
{
    /// <summary>The distance between draw calls' queue numbers, which leaves room for other objects.</summary>
    internal const int QueueStep = 2;

    /// <summary>Widgets with less alpha are neither drawn nor touchable.</summary>
    internal const float MinAlpha = 0.001f;

    // Outlines and shadows extend a little beyond their widgets.
    private const float Margin = 8f;

    private readonly List<DrawCall> drawCalls = [];
    private readonly List<Widget> changed = [];
    private readonly List<RendererWidget> renderers = [];
    private readonly QuadBuffer scratch = new();
    private int callCount;
    private int placeCount;
    private float seenAlpha = 1f;
    private float seenPixelsPerUnit;
    private int seenGlyphs;
    private int clipRound;
    private bool haveCallsChanged;
    private bool hasRegionChanged;
    private ClipRange? ownClip;
    private Bounds localBounds;

    /// <summary>The panel's draw calls, from back to front.</summary>
    public IReadOnlyList<DrawCall> DrawCalls => drawCalls.GetRange(0, callCount);

    /// <summary>The queue number of its first draw call.</summary>
    internal int FirstQueue { get; private set; }

    /// <summary>The clip region of this panel, with those of its ancestors; null if nothing clips.</summary>
    internal ClipRange? Clip => ownClip ?? Parent.OrNone()?.Clip;

    public override Bounds Bounds => localBounds.Transform(Transform.LocalToWorld);

    internal void NoteChange(Widget widget)
    {
        widget.HasChanged = true;
        changed.Add(widget);
    }

    internal void NoteLookChange() => haveCallsChanged = true;

    /// <summary>Rebuilds the parts of the picture that have changed. Returns the next free queue number.</summary>
    internal int UpdatePicture(int firstQueue)
    {
        FirstQueue = firstQueue;
        UpdateMoved();
        if (hasRegionChanged)
            UpdateShown();
        hasRegionChanged = false;
        UpdateAll();
        for (int i = 0; i < changed.Count; i++) // By index: the layout of a text may change other widgets.
            Update(changed[i]);
        changed.Clear();
        if (haveCallsChanged)
            BuildCalls();
        foreach (RendererWidget widget in renderers)
            widget.Place(FirstQueue, Clip);
        return firstQueue + placeCount * QueueStep;
    }

    protected internal override void Draw(DrawList list)
    {
        if (Root.IsAlive() && list.Camera.GetComponent<UiCamera>() == null)
            return; // Screen panels are only drawn by UI cameras, even if a script puts one on a layer of the scene.
        Matrix4x4 world = OnWholePixels(Transform.LocalToWorld, list.Camera);
        for (int i = 0; i < callCount; i++)
            drawCalls[i].Draw(list, world, Clip);
    }

    /// <summary>A panel has no draw calls before it is shown.</summary>
    protected internal override void DrawSample(DrawList list) { }

    /// <summary>The texture that masks the panel's content; null for none.</summary>
    internal Texture? Mask => clipping == PanelClipping.TextureMask ? ClipTexture.OrNone() : null;

    /// <summary>Sets the mask's texture and position on a material with the masked shader.</summary>
    internal void ApplyMask(Material material)
    {
        // Maps the region's coordinates from -1..1 to 0..1 for the texture.
        Matrix4x4 toRange = ownClip?.WorldToRange ?? Matrix4x4.Identity;
        material.SetTexture("_ClipTex", Mask);
        material.SetVector(
            "_ClipAcross",
            new(toRange.m00 / 2f, toRange.m01 / 2f, toRange.m02 / 2f, toRange.m03 / 2f + 0.5f)
        );
        material.SetVector(
            "_ClipUp",
            new(toRange.m10 / 2f, toRange.m11 / 2f, toRange.m12 / 2f, toRange.m13 / 2f + 0.5f)
        );
    }

    /// <summary>Whether a ray hits the visible part of this panel and of those around it.</summary>
    internal bool ShowsPointOn(Ray ray)
    {
        for (Panel? panel = this; panel != null; panel = panel.Parent.OrNone())
        {
            if (panel.Clips && !(TouchArea.MeetPlane(ray, panel.Transform) is { } point && panel.Area.Contains(point)))
                return false;
        }
        return true;
    }

    /// <summary>Moves the panel to whole pixels, since text is blurred otherwise.</summary>
    private static Matrix4x4 OnWholePixels(Matrix4x4 world, Camera camera)
    {
        if (!camera.IsOrthographic || world.m01 != 0f || world.m10 != 0f)
            return world;
        Vector3 screen = camera.WorldToScreen(new(world.m03, world.m13, world.m23));
        Vector3 moved = camera.ScreenToWorld(new(MathF.Round(screen.x), MathF.Round(screen.y), screen.z));
        world.m03 = moved.x;
        world.m13 = moved.y;
        return world;
    }

    /// <summary>Rebuilds all after a change of alpha, scale or glyph texture.</summary>
    private void UpdateAll()
    {
        float alphaNow = FinalAlpha;
        GlyphCache glyphs = World.Glyphs;
        if (alphaNow == seenAlpha && PixelsPerUnit == seenPixelsPerUnit && glyphs.Generation == seenGlyphs)
            return;
        seenAlpha = alphaNow;
        seenPixelsPerUnit = PixelsPerUnit;
        seenGlyphs = glyphs.Generation;
        haveCallsChanged = true;
    }

    /// <summary>Updates the clip region, after those of its ancestors.</summary>
    internal void UpdateClip(int round)
    {
        if (clipRound == round)
            return;
        clipRound = round;
        Parent.OrNone()?.UpdateClip(round);
        if (!Clips)
        {
            ownClip = null;
            return;
        }
        ClipRange? outer = Parent.OrNone()?.Clip;
        Vector4 range = DrawCallClipRange;
        Matrix4x4 toRange = Matrix4x4.Identity;
        toRange.m00 = 1f / MathF.Max(range.z, 0.001f);
        toRange.m11 = 1f / MathF.Max(range.w, 0.001f);
        toRange.m03 = -range.x * toRange.m00;
        toRange.m13 = -range.y * toRange.m11;
        toRange *= Transform.WorldToLocal;
        var sharpness = new Vector2(Sharpness(range.z, ClipSoftness.x), Sharpness(range.w, ClipSoftness.y));
        // When a scroll view scrolls, panel and region move in opposite directions, so the region on the screen stays
        // the same.
        if (
            ownClip == null
            || !ReferenceEquals(ownClip.Outer, outer)
            || ownClip.Sharpness != sharpness
            || !IsSame(ownClip.WorldToRange, toRange)
        )
            ownClip = new(toRange, sharpness, outer);
    }

    private static float Sharpness(float half, float softness) => softness > 0f ? half / softness : 1000f;

    private static bool IsSame(in Matrix4x4 a, in Matrix4x4 b) =>
        MathF.Abs(a.m03 - b.m03) < 1e-4f
        && MathF.Abs(a.m13 - b.m13) < 1e-4f
        && MathF.Abs(a.m00 - b.m00) < 1e-4f
        && MathF.Abs(a.m11 - b.m11) < 1e-4f
        && MathF.Abs(a.m01 - b.m01) < 1e-4f
        && MathF.Abs(a.m10 - b.m10) < 1e-4f;

    /// <summary>Checks whether any widget entered or left the clip region.</summary>
    private void UpdateShown()
    {
        Rect region = ShownArea();
        foreach (Widget widget in widgets)
        {
            if (widget.IsShown != Shows(widget, region))
            {
                haveCallsChanged = true;
                return;
            }
        }
    }

    private Rect ShownArea()
    {
        if (!Clips)
            return new(-1e6f, -1e6f, 2e6f, 2e6f);
        Rect area = Area;
        return new(area.x - Margin, area.y - Margin, area.width + Margin * 2f, area.height + Margin * 2f);
    }

    private static bool Shows(Widget widget, Rect region) =>
        widget.AreaInPanel.Overlaps(region) && widget.FinalAlpha > MinAlpha;

    private void Update(Widget widget)
    {
        widget.HasChanged = false;
        if (haveCallsChanged || widget.Panel != this)
            return;
        widget.UpdateAreaInPanel();
        if (widget.IsShown != Shows(widget, ShownArea()))
        {
            haveCallsChanged = true;
            return;
        }
        if (!widget.IsShown)
            return;
        if (widget.DrawCall is not { } call || !widget.HasPicture)
        {
            haveCallsChanged |= widget.HasPicture != (widget.DrawCall != null);
            return;
        }
        scratch.Clear();
        widget.FillInto(scratch, call.HasOnlyLetters);
        if (scratch.Count != widget.QuadCount)
        {
            haveCallsChanged = true;
            return;
        }
        call.Quads.Replace(widget.FirstQuad, scratch);
        call.HasChanged = true;
        Include(widget.AreaInPanel);
    }

    private void BuildCalls()
    {
        haveCallsChanged = false;
        callCount = 0;
        placeCount = 0;
        renderers.Clear();
        localBounds = default;
        Rect region = ShownArea();
        DrawCall? current = null;
        foreach (Widget widget in widgets)
        {
            widget.UpdateAreaInPanel();
            widget.IsShown = Shows(widget, region);
            widget.DrawCall = null;
            if (widget is RendererWidget place)
            {
                place.PlaceInPanel = placeCount++;
                renderers.Add(place);
                current = null;
                continue;
            }
            if (!widget.IsShown || !widget.HasPicture)
                continue;
            if (current == null || !current.TryTake(widget))
                current = BeginCall(widget);
            widget.DrawCall = current;
            current.Fill(widget);
            Include(widget.AreaInPanel);
        }
    }

    private DrawCall BeginCall(Widget widget)
    {
        if (callCount == drawCalls.Count)
            drawCalls.Add(new(this));
        DrawCall call = drawCalls[callCount++];
        call.Begin(widget, placeCount++);
        return call;
    }

    private void Include(Rect area)
    {
        var box = new Bounds(area.Center, new(area.width / 2f + Margin, area.height / 2f + Margin, 1f));
        localBounds = localBounds == default ? box : localBounds.Union(box);
    }
}
