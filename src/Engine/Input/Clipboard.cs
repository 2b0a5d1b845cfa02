namespace Engine;

/// <summary>The text that was copied last. A window shares the system's with other programs.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
