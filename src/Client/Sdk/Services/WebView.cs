using Engine;
using KvPackSystem;

/// <summary>A web page, which the player's browser shows. The game shows a note until the player returns.</summary>
public class WebView : Component
{
    private const string NotePanel = "WebNote";

    private SceneObject? note;

    /// <summary>Asked when the player closes the page; the last answer counts.</summary>
    public event Func<WebView, bool>? ShouldClose;

    public bool IsOpen { get; private set; }

    /// <summary>False if the URL is invalid, or if nothing can show web pages.</summary>
    /// <param name="failed">Called if that turns out later.</param>
    internal bool Show(string? url, Action failed)
    {
        if (!World.WebPages.Show(url, failed))
            return false;
        if (!IsOpen)
        {
            IsOpen = true;
            ResourceManager.Instance.LoadUI(NotePanel, OnNoteLoaded);
        }
        return true;
    }

    /// <summary>Closes the page and returns to the game.</summary>
    internal void Close()
    {
        if (!IsOpen || !Guard.Ask(ShouldClose, true, (handler, _) => handler(this)))
            return;
        IsOpen = false;
        ResourceManager.Instance.Unload(note, force: true);
        note = null;
    }

    private void OnNoteLoaded(SceneObject? made)
    {
        if (made == null)
        {
            Close();
        }
        else if (IsOpen && note == null)
        {
            note = made;
            made.GetComponentInChildren<Button>()!.Clicked = Close;
        }
        else
        {
            ResourceManager.Instance.Unload(made, force: true); // The page was closed before its note came.
        }
    }
}
