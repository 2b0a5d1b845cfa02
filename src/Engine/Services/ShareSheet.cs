namespace Engine;

/// <summary>
/// Lets the player share something with others. Without a share dialog of the system, the content goes to the
/// clipboard.
/// </summary>
public class ShareSheet(World world)
{
    private const string Clipboard = "Clipboard";

    /// <param name="request">What to show.</param>
    /// <param name="answer">Called with the result and the target it was shared to.</param>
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

/// <summary>The content that a player shares.</summary>
public sealed class ShareRequest
{
    public string Title { get; set; } = "";
    public string Text { get; set; } = "";
    public string Url { get; set; } = "";

    /// <summary>Paths of files with their media type, such as "image/png".</summary>
    public List<(string Path, string Kind)> Files { get; } = [];
}

public enum ShareResult
{
    /// <summary>The system doesn't report whether the player has shared.</summary>
    Unknown,
    Shared,
    NotShared,
}
