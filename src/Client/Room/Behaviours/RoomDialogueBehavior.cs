using Engine;

/// <summary>Shows a dialogue and ends when it is closed.</summary>
public class RoomDialogueBehavior : RoomBehavior
{
    public string dialogueID = "";

    protected override void OnActivatedInternal() =>
        Guard.Run(this, static self => DialogueManager.ShowDialogue(self.dialogueID, record: false, self.EndWhenShown));
}
