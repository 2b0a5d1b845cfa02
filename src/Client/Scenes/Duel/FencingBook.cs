using Engine;

/// <summary>A book of moves. Its list turns the pages, and so do the links in their texts, which name other pages.</summary>
public class FencingBook : Component
{
    [Data]
    public class Page
    {
        public string name = "";
        public string icon = "";
        public string html = "";
    }

    public Page[] pages = [];

    /// <summary>The template of the list's rows, with the children "Icon", "Name" and "Active".</summary>
    public Transform? row;
    public RichText? text;

    private UIDynamicContainer list = null!;

    protected override void OnStart()
    {
        list = new(row);
        Open(pages[0]);
    }

    private void Open(Page opened)
    {
        text!.Html = opened.html;
        list.Update(next =>
        {
            foreach (Page page in pages)
                Fill(next(), page, page == opened);
        });
    }

    private void Fill(Transform control, Page page, bool isOpen)
    {
        control.Find("Name")!.GetComponent<Label>()!.Text = page.name;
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
