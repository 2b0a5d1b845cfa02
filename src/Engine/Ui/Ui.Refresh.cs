namespace Engine;

// The layout: updated once a frame, and only where something changed.
public sealed partial class Ui
{
    // Limits the rounds, since objects may be anchored to each other in a cycle.
    private const int MaxAnchorRounds = 8;

    private const string DefaultFontName = "Default";
    private static readonly Comparison<Panel> InDrawingOrder = static (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.CreationNumber.CompareTo(b.CreationNumber);

    private readonly List<Panel> panels = [];
    private (int Width, int Height) seenScreen;
    private bool hasPanelOrderChanged;
    private bool haveAreasChanged;
    private bool isRefreshing;
    private int round;

    /// <summary>The running panels in the order of drawing.</summary>
    public IReadOnlyList<Panel> Panels
    {
        get
        {
            SortPanels();
            return panels;
        }
    }

    /// <summary>Grows when the window or the design size changes.</summary>
    internal int ScreenVersion { get; private set; }

    /// <summary>Increases with every change after which another widget may be under the mouse.</summary>
    internal int AreaVersion { get; private set; }

    /// <summary>Updates the layout of all panels at once; otherwise that happens before each drawing.</summary>
    public void Refresh()
    {
        if (isRefreshing)
            return; // A callback of the layout asked for a size, which needs a refresh itself.
        isRefreshing = true;
        try
        {
            FitRoots();
            ForgetDestroyed();
            SortPanels();
            foreach (Panel panel in panels)
                panel.UpdateTree();
            FollowAnchors();
            round++;
            foreach (Panel panel in panels)
                panel.UpdateClip(round);
            UpdatePictures();
        }
        finally
        {
            isRefreshing = false;
        }
    }

    /// <summary>The font of all texts that set none.</summary>
    public Font DefaultFont
    {
        get => field.OrNone() ?? (field = FindDefaultFont());
        set;
    } = null!;

    public RichTextSettings RichText { get; } = new();

    internal void ForgetAssets() => DefaultFont = null!;

    internal void Add(Panel panel)
    {
        panels.Add(panel);
        hasPanelOrderChanged = true;
        panel.Transform.Parent?.SceneObject.GetComponentInParent<Panel>()?.NoteTreeChange();
    }

    internal void Remove(Panel panel) => panels.Remove(panel);

    internal void NotePanelOrderChange() => hasPanelOrderChanged = true;

    internal void NoteScreenChange()
    {
        ScreenVersion++;
        NoteAreaChange();
    }

    internal void NoteAreaChange()
    {
        haveAreasChanged = true;
        AreaVersion++;
    }

    private Font FindDefaultFont() =>
        (world.Assets.Has<Font>(DefaultFontName) ? world.Assets.Find<Font>(DefaultFontName) : null) ?? new();

    /// <summary>Removes destroyed panels. Their widgets go to the panel above.</summary>
    private void ForgetDestroyed()
    {
        for (int i = panels.Count - 1; i >= 0; i--)
        {
            if (!panels[i].IsDestroyed)
                continue;
            panels[i].Parent.OrNone()?.NoteTreeChange();
            panels.RemoveAt(i);
        }
    }

    private void FitRoots()
    {
        var screen = (world.Screen.Width, world.Screen.Height);
        if (screen != seenScreen)
            NoteScreenChange();
        seenScreen = screen;
        foreach (UiRoot root in roots)
            root.Fit();
    }

    private void SortPanels()
    {
        if (!hasPanelOrderChanged)
            return;
        hasPanelOrderChanged = false;
        panels.Sort(InDrawingOrder);
    }

    private void FollowAnchors()
    {
        for (int round = 0; haveAreasChanged && round < MaxAnchorRounds; round++)
        {
            haveAreasChanged = false;
            bool changed = false;
            foreach (Panel panel in panels)
                changed |= panel.UpdateAnchors();
            if (!changed)
                break;
        }
        haveAreasChanged = false;
    }

    private void UpdatePictures()
    {
        int glyphs = world.Glyphs.Generation;
        int queue = Shader.Transparent;
        foreach (Panel panel in panels)
            queue = panel.UpdatePicture(queue);
        if (world.Glyphs.Generation == glyphs)
            return;
        // The glyph texture was full and was cleared, so all texts must be drawn again.
        queue = Shader.Transparent;
        foreach (Panel panel in panels)
            queue = panel.UpdatePicture(queue);
    }
}
