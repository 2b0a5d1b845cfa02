namespace Engine;

/// <summary>Consecutive widgets of a panel that are drawn in one call, since they share texture and material.</summary>
public sealed class DrawCall
{
    private readonly Mesh mesh = new("Widgets") { IsDynamic = true, SubMeshes = new SubMesh[1] };
    private Material? source;
    private Material? plain;
    private Material? ownCopy;
    private int copiedVersion;

    internal DrawCall(Panel panel) => Panel = panel;

    public Panel Panel { get; }

    /// <summary>The widgets' material, or a copy if another draw call uses it with a different texture.</summary>
    public Material Material => FindMaterial();

    /// <summary>The queue number of this draw call. The number after it is free for objects between widgets.</summary>
    public int RenderQueue => Panel.FirstQueue + PlaceInPanel * Panel.QueueStep;

    public Texture? MainTexture { get; private set; }

    internal int PlaceInPanel { get; private set; }
    internal QuadBuffer Quads { get; } = new();
    internal Action<Material>? BeforeDraw { get; private set; }

    /// <summary>The quads have changed since the last upload.</summary>
    internal bool HasChanged { get; set; }

    /// <summary>Custom materials and shaders have a single texture, so text can't be combined with pictures.</summary>
    internal bool HasOnlyLetters => source != null || Shader != null;

    private Shader? Shader { get; set; }
    private bool IsPlain => source == null && Shader == null && BeforeDraw == null;

    internal void Begin(Widget widget, int placeInPanel)
    {
        PlaceInPanel = placeInPanel;
        source = widget.DrawMaterial;
        Shader = widget.DrawShader;
        BeforeDraw = widget.BeforeDraw;
        MainTexture = widget.MainTexture;
        Quads.Clear();
    }

    /// <summary>Adds a widget if it can be drawn together with the previous ones; false if it can't.</summary>
    internal bool TryTake(Widget widget)
    {
        if (
            widget.DrawMaterial != source
            || widget.DrawShader != Shader
            || widget.BeforeDraw != BeforeDraw
            || widget is RendererWidget
        )
            return false;
        if (widget.MainTexture == MainTexture)
            return true;
        // Text only needs the glyph texture, which every draw call with the default material has.
        if (!IsPlain || widget.MainTexture != null && MainTexture != null)
            return false;
        MainTexture ??= widget.MainTexture;
        return true;
    }

    internal void Fill(Widget widget)
    {
        widget.FirstQuad = Quads.Count;
        widget.FillInto(Quads, HasOnlyLetters);
        widget.QuadCount = Quads.Count - widget.FirstQuad;
        HasChanged = true;
    }

    /// <summary>Copies the quads into the mesh.</summary>
    private void Upload()
    {
        HasChanged = false;
        mesh.Positions = Quads.Positions;
        mesh.Uvs = Quads.Uvs;
        mesh.Colors = Quads.Colors;
        mesh.VertexCount = Quads.Count * 4;
        mesh.Indices = QuadBuffer.Indices(Quads.Count);
        mesh.SubMeshes[0] = new(0, Quads.Count * 6);
        mesh.Touch();
    }

    internal void Draw(DrawList list, in Matrix4x4 world, ClipRange? clip)
    {
        if (Quads.Count == 0)
            return;
        if (HasChanged)
            Upload();
        Material material = FindMaterial();
        if (BeforeDraw != null)
            Guard.Run(Panel, (BeforeDraw, material), static (_, call) => call.BeforeDraw(call.material));
        list.Add(
            new()
            {
                Mesh = mesh,
                Material = material,
                World = world,
                Clip = clip,
                Queue = RenderQueue,
            }
        );
    }

    private Material FindMaterial()
    {
        if (!source.IsAlive())
            return FindPlainMaterial();
        if (MainTexture == null || source.MainTexture == MainTexture)
            return source;
        if (source.MainTexture == null)
        {
            source.MainTexture = MainTexture;
            return source;
        }
        if (ownCopy == null || ownCopy.Shader != source.Shader || copiedVersion != source.Values.Version)
        {
            ownCopy = source.Copy();
            copiedVersion = source.Values.Version;
        }
        ownCopy.MainTexture = MainTexture;
        return ownCopy;
    }

    private Material FindPlainMaterial()
    {
        Ui ui = Panel.World.Ui;
        bool isMasked = Shader == null && Panel.Mask != null;
        Shader shader = Shader ?? (isMasked ? ui.MaskedWidgetShader : ui.WidgetShader);
        plain ??= new(shader);
        plain.Shader = shader;
        plain.Name = MainTexture?.Name ?? "Widgets";
        plain.MainTexture = MainTexture;
        plain.SetTexture(Ui.GlyphTexture, Panel.World.Glyphs.Texture);
        if (isMasked)
            Panel.ApplyMask(plain);
        return plain;
    }
}
