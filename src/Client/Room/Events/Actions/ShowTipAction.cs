namespace EventHandler;

/// <summary>Opens or closes a dialogue tip.</summary>
public class ShowTipAction : ShowDialogueActionBase
{
    public string tipID = "";

    public override void OnOpen() => DialogueManager.ShowTip(tipID, IsRecorded, null);

    public override void OnClose() => DialogueManager.CloseTip(tipID);

    public override bool IsTriggered() => DialogueManager.IsTipTriggered(tipID);
}
