namespace EventHandler;

/// <summary>Holds after a dialogue was closed.</summary>
public class DialogueFinishCondition : LatchedIDCondition
{
    public string dialogueID = "";

    protected override string EventName => MessengerEvents.ON_FINISH_DIALOGUE;

    protected override string WantedID => dialogueID;
}
