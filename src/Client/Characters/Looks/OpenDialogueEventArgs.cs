using Engine;

/// <summary>A bubble for whoever shows them.</summary>
public struct OpenDialogueEventArgs
{
    public enum TextType
    {
        DialogueID,
        PlainText,
        RichText,
    }

    public SceneObject go;
    public Character character;

    /// <summary>What the speech bubble follows.</summary>
    public Transform target;
    public string text;
    public TextType textType;

    /// <summary>The one of a dialogue's texts that is said; -1 for all. The simulation drew it for everybody who shows bubbles or doesn't.</summary>
    public int choice;

    public readonly bool isValid => go.IsAlive() && target.IsAlive() && !string.IsNullOrEmpty(text);
}
