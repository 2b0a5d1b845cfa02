using Engine;

/// <summary>
/// A book of moves, which pauses the fight. The list opens a page, and so does a link, whose text is the page's name.
/// </summary>
public class FencingBook : Component
{
    [Data]
    public class Page
    {
        /// <summary>The key of the page's title; with "_TEXT" appended, that of its text.</summary>
        public string name = "";
        public string icon = "";
    }

    public Page[] pages = [];

    /// <summary>The template of the list's rows, with the children "Icon", "Name" and "Active".</summary>
    public Transform? row;
    public RichText? text;

    private UIDynamicContainer list = null!;
    private Page? shown;

    protected override void OnStart()
    {
        list = new(row);
        Open(pages[0]);
    }

    protected override void OnEnabled()
    {
        RoomStatic.PauseForMenu(true);
        World.Localization.Changed += Write;
        Write();
    }

    protected override void OnDisabled()
    {
        World.Localization.Changed -= Write;
        RoomStatic.PauseForMenu(false);
    }

    private void Write() => text!.Html = World.Localization.Get((shown ?? pages[0]).name + "_TEXT");

    private void Open(Page opened)
    {
        shown = opened;
        Write();
        list.Update(next =>
        {
            foreach (Page page in pages)
                Fill(next(), page, page == opened);
        });
    }

    private void Fill(Transform control, Page page, bool isOpen)
    {
        control.Find("Name")!.GetComponent<Label>()!.Key = page.name;
        control.Find("Icon")!.GetComponent<Sprite>()!.SpriteName = page.icon;
        UIHelper.SetFocus(control, isOpen);
        EventListener.Of(control.SceneObject).OnClick = _ => Open(page);
    }

    private void onLinkClicked(SceneObject link)
    {
        string name = link.GetComponent<LinkText>()!.Text;
        if (Array.Find(pages, page => page.name == name) is { } page)
            Open(page);
    }
}
