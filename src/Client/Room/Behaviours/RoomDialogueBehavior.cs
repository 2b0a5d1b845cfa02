/// <summary>Shows a dialogue and ends when it is closed.</summary>
public class RoomDialogueBehavior : RoomBehavior
{
    public string dialogueID = "";

    protected override void OnActivatedInternal() =>
        ShowUntilClosed(closed => DialogueManager.ShowDialogue(dialogueID, record: false, closed));
}
