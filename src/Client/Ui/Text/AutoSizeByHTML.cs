using Engine;

/// <summary>Makes a widget as large as a rich text, with some room around it.</summary>
public class AutoSizeByHTML : Component
{
    public RichText? html;
    public int paddingWidth = 20;
    public int paddingHeight = 20;

    private Widget? widget;

    protected override void OnCreated()
    {
        widget = GetComponent<Widget>();
        if (html.IsAlive() && widget != null)
            html.LaidOut += OnLaidOut;
    }

    /// <summary>Lays the text out again, since that may have happened before this was first shown.</summary>
    protected override void OnStart() => html.OrNone()?.UpdateLayout();

    protected override void OnDestroyed() => html.OrNone()?.LaidOut -= OnLaidOut;

    private void OnLaidOut(float width, float height) =>
        widget!.SetSize(paddingWidth + (int)width, paddingHeight + (int)height);
}
