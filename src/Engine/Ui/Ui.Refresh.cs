namespace Engine;

// Laying out: once a frame, only what changed.
public sealed partial class Ui
{
    // Ties that lead in a circle would go on for ever.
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

    /// <summary>Grows with everything that may put another widget under a resting mouse.</summary>
    internal int AreaVersion { get; private set; }

    /// <summary>Brings all panels up to date at once, as otherwise happens before each drawing.</summary>
    public void Refresh()
    {
        if (isRefreshing)
            return; // Somebody who is told of a new layout asks for sizes.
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

    /// <summary>The letters of all text without a font of its own.</summary>
    public Font DefaultFont
    {
        get => field.OrNone() ?? (field = FindDefaultFont());
        set;
    } = null!;

    public RichTextSettings RichText { get; } = new();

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

    /// <summary>The widgets of a panel that is gone belong to the one around it.</summary>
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
        // The letters' texture was full and has begun anew: all text has to be placed again.
        queue = Shader.Transparent;
        foreach (Panel panel in panels)
            queue = panel.UpdatePicture(queue);
    }
}
