namespace Engine;

/// <summary>
/// Lets the player show something to others. Where the system has no way of its own for it, all of it goes to the clipboard.
/// </summary>
public class ShareSheet(World world)
{
    private const string Clipboard = "Clipboard";

    /// <param name="request">What to show.</param>
    /// <param name="answer">Hears how it ended, and where it went.</param>
    public virtual void Share(ShareRequest request, Action<ShareResult, string> answer)
    {
        string[] lines = [request.Title, request.Text, request.Url, .. request.Files.Select(file => file.Path)];
        string text = string.Join('\n', lines.Where(line => line != ""));
        if (text == "")
        {
            answer(ShareResult.NotShared, "");
            return;
        }
        world.Input.Clipboard.Text = text;
        answer(ShareResult.Shared, Clipboard);
    }
}

/// <summary>What a player shows to others.</summary>
public sealed class ShareRequest
{
    public string Title { get; set; } = "";
    public string Text { get; set; } = "";
    public string Url { get; set; } = "";

    /// <summary>Each with its kind, such as "image/png".</summary>
    public List<(string Path, string Kind)> Files { get; } = [];
}

public enum ShareResult
{
    /// <summary>The system doesn't tell whether the player has shared.</summary>
    Unknown,
    Shared,
    NotShared,
}
