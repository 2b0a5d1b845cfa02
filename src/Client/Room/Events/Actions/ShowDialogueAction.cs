namespace EventHandler;

/// <summary>Opens or closes a dialogue.</summary>
public class ShowDialogueAction : ShowDialogueActionBase
{
    public string dialogueID = "";

    public override void OnOpen() => DialogueManager.ShowDialogue(dialogueID, IsRecorded, null);

    public override void OnClose() => DialogueManager.CloseDialogue(dialogueID);

    public override bool IsTriggered() => DialogueManager.IsDialogueTriggered(dialogueID);
}
