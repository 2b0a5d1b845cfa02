namespace Engine;

/// <summary>The text that was copied last. With a window, the system's clipboard.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
