using Engine;

public partial class Character
{
    private readonly HashSet<string> triggeredDialogue3Ds = [];

    /// <summary>What the character says in a state, if anything.</summary>
    public virtual string? GetStateDialogueText(string stateName) => null;

    /// <summary>Opens a bubble with one of the game's dialogues. With options it depends on chance, and on whether it was open before.</summary>
    public void OpenDiagloue3D(string dialogueID, Dialogue3DOptions? options = null)
    {
        if (options != null && !MathHelper.TestRatio(options.probability))
            return;
        if (options is { triggerOnce: true } && !triggeredDialogue3Ds.Add(dialogueID))
            return;
        OpenDialouge3D(dialogueID, OpenDialogueEventArgs.TextType.DialogueID);
    }

    public void CloseDialogue3D() => Messenger.Broadcast(MessengerEvents.ON_CLOSE_DIALOGUE3D, this);

    /// <param name="seconds">How long the text is shown; 0 for the default.</param>
    public void OpenDialogue3DWithText(string text, bool isRichText = false, float seconds = 0f) =>
        OpenDialouge3D(
            text,
            isRichText ? OpenDialogueEventArgs.TextType.RichText : OpenDialogueEventArgs.TextType.PlainText,
            seconds
        );

    /// <param name="seconds">How long a text that isn't one of the game's dialogues is shown; 0 for the default.</param>
    public void OpenDialouge3D(string text, OpenDialogueEventArgs.TextType textType, float seconds = 0f)
    {
        DialogueManager.Dialogue3DData? dialogue =
            textType == OpenDialogueEventArgs.TextType.DialogueID ? DialogueManager.GetDialogue3DData(text) : null;
        Messenger.Broadcast(
            MessengerEvents.ON_OPEN_DIALOGUE3D,
            new OpenDialogueEventArgs
            {
                go = SceneObject,
                character = this,
                target = GetFloatingPivot("HudPivot"),
                text = text,
                textType = textType,
                choice = dialogue?.Choose() ?? -1,
                seconds = seconds,
            }
        );
    }
}
