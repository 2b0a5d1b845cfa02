using Engine;

/// <summary>Shows a tip of the dialogues and ends when it is closed. One that is still to come appears all the same.</summary>
public class RoomShowTipBehavoir : RoomBehaviorRepeatable
{
    public string tipID = "";

    /// <summary>Seconds until the tip comes.</summary>
    public float delay;

    protected override void OnActivatedInternal() =>
        ShowAfter(delay, () => DialogueManager.ShowTip(tipID, record: false, EndWhenShown));
}
