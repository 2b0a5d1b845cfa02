using Engine;

/// <summary>Shows a tip of the dialogues and ends when it is closed. One that is still to come appears all the same.</summary>
public class RoomShowTipBehavoir : RoomBehaviorRepeatable
{
    public string tipID = "";

    /// <summary>Seconds until it comes.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        if (delay > 0f)
            this.InStepAfter(delay, Show);
        else
            Guard.Run(this, static self => self.Show());
    }

    private void Show() => DialogueManager.ShowTip(tipID, record: false, EndInNextStep);
}
