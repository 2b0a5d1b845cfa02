using Engine;

/// <summary>
/// Shows a dialogue tip and ends when it is closed. If it ends during the delay, the tip appears nevertheless.
/// </summary>
public class RoomShowTipBehavoir : RoomBehaviorRepeatable
{
    /// <summary>The key of the tip's text without the stage's prefix: "year" for "TRIALS_YEAR".</summary>
    public string tipID = "";

    /// <summary>Seconds until the tip appears.</summary>
    public float delay;

    protected override void OnActivatedInternal() =>
        ShowAfter(delay, () => ShowUntilClosed(closed => DialogueManager.ShowTip(tipID, record: false, closed)));
}
