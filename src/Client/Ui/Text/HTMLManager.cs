using Engine;
using Lua;

/// <summary>
/// Sets the default look of rich texts, and passes clicked links to the scripts, which make it the receiver of links.
/// </summary>
public class HTMLManager : Component
{
    private FunctionHandle? onLinkClickedFunc;

    /// <param name="func">Gets the text of each clicked link.</param>
    public void SetLinkListener(FunctionHandle? func) => onLinkClickedFunc = func;

    public void ClearLinkListener() => onLinkClickedFunc = null;

    /// <summary>Called when a link is clicked.</summary>
    public void onLinkClicked(SceneObject? senderGo)
    {
        if (senderGo.OrNone()?.GetComponent<LinkText>() is not { } link)
            return;
        Log.Info($"[UI] onLickClicked: {link.Text}");
        onLinkClickedFunc?.Call(link.Text);
    }

    protected override void OnCreated()
    {
        RichTextSettings settings = World.Ui.RichText;
        settings.LinkColor = new(1f, 128f / 255f, 0f);
        settings.LinkHoverColor = Color.Yellow;
        settings.LinkPressedFactor = 0.5f;
        settings.DefaultFontSize = 20;
        settings.FontSizeProvider = text => text.FontSize >= 1 ? text.FontSize : settings.DefaultFontSize;
        settings.LinkCallback = nameof(onLinkClicked);
    }
}
