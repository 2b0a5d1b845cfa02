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

    /// <summary>How long a text that isn't one of the game's dialogues is shown; 0 for the default.</summary>
    public float seconds;

    public readonly bool isValid => go.IsAlive() && target.IsAlive() && !string.IsNullOrEmpty(text);
}
