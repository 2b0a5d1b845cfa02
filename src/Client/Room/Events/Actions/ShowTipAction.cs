namespace EventHandler;

/// <summary>Opens or closes a dialogue tip.</summary>
public class ShowTipAction : ShowDialogueActionBase
{
    /// <summary>The key of the tip's text without the stage's prefix: "year" for "TRIALS_YEAR".</summary>
    public string tipID = "";

    public override void OnOpen() => DialogueManager.ShowTip(tipID, IsRecorded, null);

    public override void OnClose() => DialogueManager.CloseTip(tipID);

    public override bool IsTriggered() => DialogueManager.IsTipTriggered(tipID);
}
