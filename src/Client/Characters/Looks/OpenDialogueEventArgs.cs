using Engine;

/// <summary>A request to show a speech bubble.</summary>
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

    /// <summary>
    /// The index of the dialogue's text to show; -1 for all. The simulation draws it, so that clients use the same
    /// random numbers whether they show bubbles or not.
    /// </summary>
    public int choice;

    public readonly bool isValid => go.IsAlive() && target.IsAlive() && !string.IsNullOrEmpty(text);
}
