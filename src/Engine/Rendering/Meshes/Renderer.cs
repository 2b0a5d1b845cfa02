namespace Engine;

/// <summary>A component that shows something through cameras.</summary>
public abstract class Renderer : Component
{
    private Material?[] materials = [];
    private bool ownsMaterials;

    public bool CastsShadows { get; set; } = true;
    public bool ReceivesShadows { get; set; } = true;

    /// <summary>Its shadow is laid flat on the ground at height 0 instead of falling on whatever is there: for figures.</summary>
    public bool HasFlatShadow { get; set; }

    /// <summary>
    /// Its place in <see cref="RenderSettings.Lightmaps"/>, which light it in place of sun and sky; -1 for none.
    /// </summary>
    public int LightmapIndex { get; set; } = -1;

    /// <summary>Its part of the lightmap: scale x and y, then shift x and y.</summary>
    public Vector4 LightmapScaleOffset { get; set; } = new(1f, 1f, 0f, 0f);

    /// <summary>Materials that other renderers may use as well: a change shows on all of them.</summary>
    public Material?[] SharedMaterials
    {
        get => materials;
        set
        {
            if (materials.AsSpan().SequenceEqual(value))
                return; // A pooled object gets back what it has: its own materials stay its own.
            materials = value;
            ownsMaterials = false;
        }
    }

    /// <summary>This renderer's own materials, copied from the shared ones when first asked for.</summary>
    [NotData]
    public Material?[] Materials
    {
        get
        {
            if (!ownsMaterials)
            {
                materials = [.. materials.Select(CopyForThis)];
                ownsMaterials = true;
            }
            return materials;
        }
        set
        {
            materials = value;
            ownsMaterials = true;
        }
    }

    [NotData]
    public Material? Material
    {
        get => Materials.FirstOrDefault();
        set => Materials = [value, .. materials.Skip(1)];
    }

    /// <summary>
    /// Puts all its pieces at one place among others, such as particles between two widgets; null for the materials' own
    /// queues.
    /// </summary>
    [NotData]
    public DrawSlot? Slot { get; set; }

    /// <summary>
    /// Some camera saw it in the last frame. True as well while nothing is drawn at all, so that what pauses out of sight
    /// runs on without a window.
    /// </summary>
    public bool IsVisible => SeenInFrame >= World.Clock.FrameCount - 1 || !World.Graphics.IsDrawing;

    internal int SeenInFrame { get; set; } = int.MinValue;

    /// <summary>The box around what is shown, in world space.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Adds what is to be drawn for one camera. Called for each frame and camera that sees the object.</summary>
    protected internal abstract void Draw(DrawList list);

    internal void AddTo(DrawList list)
    {
        int first = list.Count;
        try
        {
            Draw(list);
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

/// <summary>A place in the drawing order, with the panel's rectangle there.</summary>
public readonly record struct DrawSlot(int Queue, ClipRange? Clip = null);
