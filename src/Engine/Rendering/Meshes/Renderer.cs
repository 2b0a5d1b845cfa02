namespace Engine;

/// <summary>The base of components that cameras draw.</summary>
public abstract class Renderer : Component
{
    /// <summary>Its latest own copies. Something else may replace them for a while, as tall grass does.</summary>
    private Material?[]? own;

    public bool CastsShadows { get; set; } = true;
    public bool ReceivesShadows { get; set; } = true;

    /// <summary>Casts a flat shadow on the ground at height 0, not on other objects: for figures.</summary>
    public bool HasFlatShadow { get; set; }

    /// <summary>
    /// The index in <see cref="RenderSettings.Lightmaps"/> of the lightmap that replaces sun and sky; -1 for none.
    /// </summary>
    public int LightmapIndex { get; set; } = -1;

    /// <summary>Its part of the lightmap: scale x and y, then shift x and y.</summary>
    public Vector4 LightmapScaleOffset { get; set; } = new(1f, 1f, 0f, 0f);

    /// <summary>Materials that other renderers may use as well: a change shows on all of them.</summary>
    public Material?[] SharedMaterials { get; set; } = [];

    /// <summary>
    /// This renderer's own copies of the shared materials, created on first use. They stay its own when
    /// <see cref="SharedMaterials"/> gets them back.
    /// </summary>
    [NotData]
    public Material?[] Materials
    {
        get
        {
            if (own == null || !SharedMaterials.AsSpan().SequenceEqual(own))
                SharedMaterials = own = [.. SharedMaterials.Select(CopyForThis)];
            return SharedMaterials;
        }
        set => SharedMaterials = own = value;
    }

    [NotData]
    public Material? Material
    {
        get => Materials.FirstOrDefault();
        set => Materials = [value, .. SharedMaterials.Skip(1)];
    }

    /// <summary>
    /// Draws all pieces in one queue, for example particles between two widgets; null for the materials' own queues.
    /// </summary>
    [NotData]
    public DrawSlot? Slot { get; set; }

    /// <summary>
    /// True when a camera drew it in this frame or the last. Also true when no camera draws at all, so that effects
    /// that pause while unseen run in a game without a window.
    /// </summary>
    public bool IsVisible => SeenInFrame >= World.Clock.FrameCount - 1 || !World.Graphics.IsDrawing;

    internal int SeenInFrame { get; set; } = int.MinValue;

    /// <summary>The box around what is shown, in world space.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Adds its draw calls to the list. Called for each camera that sees the object, in every frame.</summary>
    protected internal abstract void Draw(DrawList list);

    /// <summary>
    /// Adds draw calls as <see cref="Draw"/> does, but also for what isn't visible now. Their transforms don't matter.
    /// </summary>
    protected internal virtual void DrawSample(DrawList list) => Draw(list);

    internal void AddTo(DrawList list) => Add(list, static (renderer, list) => renderer.Draw(list));

    internal void AddSampleTo(DrawList list) => Add(list, static (renderer, list) => renderer.DrawSample(list));

    private void Add(DrawList list, Action<Renderer, DrawList> draw)
    {
        int first = list.Count;
        try
        {
            draw(this, list);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, ToString());
        }
        if (Slot is { } slot)
            list.Move(first, slot);
    }

    private static Material? CopyForThis(Material? shared)
    {
        if (!shared.IsAlive())
            return null;
        Material own = shared.Copy();
        own.Name += " (Instance)";
        return own;
    }
}

/// <summary>A queue in the drawing order, with the clip rectangle of the panel there.</summary>
public readonly record struct DrawSlot(int Queue, ClipRange? Clip = null);
