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

    protected override void OnDestroyed() => html.OrNone()?.LaidOut -= OnLaidOut;

    private void OnLaidOut(float width, float height) =>
        widget!.SetSize(paddingWidth + (int)width, paddingHeight + (int)height);
}
