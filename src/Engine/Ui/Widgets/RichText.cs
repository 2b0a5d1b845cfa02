namespace Engine;

/// <summary>Settings that apply to all rich texts.</summary>
public sealed class RichTextSettings
{
    public Color LinkColor { get; set; } = new(1f, 0.5f, 0f);
    public Color LinkHoverColor { get; set; } = new(1f, 1f, 0f);

    /// <summary>The factor on a link's colour while it is pressed.</summary>
    public float LinkPressedFactor { get; set; } = 0.5f;

    public int DefaultFontSize { get; set; } = 20;

    /// <summary>Decides the font size of a text that has none of its own; null for the default.</summary>
    public Func<RichText, int>? FontSizeProvider { get; set; }

    /// <summary>The message that a link's receiver gets.</summary>
    public string LinkCallback { get; set; } = "onLinkClicked";
}

/// <summary>
/// Shows text with the HTML that <see cref="HtmlReader"/> describes. It keeps its width and becomes as high as its text.
/// Each link has an object of its own below, with a <see cref="LinkText"/>.
/// </summary>
public sealed class RichText : TextWidget
{
    private readonly HtmlReader reader = new();
    private readonly List<LinkText> links = [];
    private List<LinkText> touchedLinks = [];
    private string html = "";

    public string Html
    {
        get => html;
        set => ChangeText(ref html, value ?? "");
    }

    /// <summary>The object that is notified of clicks on links; null for this object.</summary>
    public SceneObject? LinkReceiver { get; set; }

    /// <summary>Called after each new layout with the text's width and height.</summary>
    public Action<float, float>? LaidOut { get; set; }

    /// <summary>The touchable links. A link that spans several lines has several entries.</summary>
    public IReadOnlyList<LinkText> Links => links;

    protected internal override bool HasPicture => html.Length > 0;

    private protected override int WrittenLength => html.Length;

    private protected override bool SizeFollowsText => true;

    /// <summary>A copy of a text already contains the child objects of its links.</summary>
    protected internal override void OnCreated() => SceneObject.GetComponentsInChildren(links, includeInactive: true);

    /// <summary>Lays the text out at once.</summary>
    public void UpdateLayout()
    {
        NoteTextChange();
        LayOut();
        PlaceLinks();
    }

    private protected override void Read(StyledText into)
    {
        reader.Read(html, into);
        areLinksStale = true;
    }

    private protected override void Arrange(TextLayout layout, StyledText text, TextFormat format)
    {
        RichTextSettings settings = World.Ui.RichText;
        format.Size = settings.FontSizeProvider?.Invoke(this) ?? FontSize;
        format.Width = KnownSize.Width;
        layout.Run(text, format);
        AdoptSize(KnownSize.Width, (int)MathF.Ceiling(layout.Size.y));
    }

    private protected override void OnLaidOut()
    {
        areLinksStale = true;
        Guard.Run(this, Layout.Size, static (text, size) => ((RichText)text).LaidOut?.Invoke(size.x, size.y));
    }

    private protected override Color? ColorOfLink(int link)
    {
        RichTextSettings settings = World.Ui.RichText;
        LinkText? area = touchedLinks.Find(item => item.Link == link && (item.IsPressed || item.IsHovered));
        if (area == null)
            return settings.LinkColor;
        Color color = area.IsHovered ? settings.LinkHoverColor : settings.LinkColor;
        float factor = area.IsPressed ? settings.LinkPressedFactor : 1f;
        return new(color.r * factor, color.g * factor, color.b * factor, color.a);
    }

    private bool areLinksStale;

    protected internal override void OnLateFrame()
    {
        LayOut();
        PlaceLinks();
    }

    internal void Follow(LinkText link) =>
        (LinkReceiver.OrNone() ?? SceneObject).SendMessage(World.Ui.RichText.LinkCallback, link.SceneObject);

    internal void OnLinkLookChanged()
    {
        touchedLinks = links.FindAll(static item => item.IsPressed || item.IsHovered);
        NoteChange();
    }

    /// <summary>Creates or reuses a touchable child object for each link, one per line that it spans.</summary>
    private void PlaceLinks()
    {
        if (!areLinksStale)
            return;
        areLinksStale = false;
        EnsureCreated();
        int used = 0;
        foreach (ref readonly TextLine line in Layout.Lines)
        {
            int at = line.First;
            while (at < line.End)
            {
                int link = Letters.StyleOf(Letters.Letters[at]).Link;
                int end = at + 1;
                while (end < line.End && Letters.StyleOf(Letters.Letters[end]).Link == link)
                    end++;
                if (link >= 0)
                    Place(used++, link, at, end - 1);
                at = end;
            }
        }
        for (int i = used; i < links.Count; i++)
            links[i].SceneObject.SetActive(false);
    }

    private void Place(int index, int link, int first, int last)
    {
        if (index == links.Count)
            links.Add(World.Ui.AddChild(SceneObject, "Link").AddComponent<LinkText>());
        Rect from = AreaOf(first);
        Rect to = AreaOf(last);
        links[index]
            .Show(this, link, Letters.Links[link], new(TextOrigin + from.Position, new(to.XMax - from.x, from.height)));
    }
}
