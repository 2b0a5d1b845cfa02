using Engine;

/// <summary>A box that a player can open once. What is in it the scripts know.</summary>
public class TreasureBox : InteractiveObject
{
    private Vantrels? fsm;

    public string openStateName = "Open";

    [NotData]
    public Action? onOpenCompleted { get; set; }

    public TreasureBoxInfo treBoxInfo { get; } = new();

    public void Init(TreasureBoxInfo info, Action? onOpenCompleted)
    {
        treBoxInfo.CopyFrom(info);
        this.onOpenCompleted = onOpenCompleted;
        PlaceOnGround();
    }

    /// <summary>Ends when the box is open; never, for one that has no states.</summary>
    public override void OnInteracted(Action? onCompleted) => fsm?.ChangeActiveStateByName(openStateName, null);

    public void OnOpenCompleted()
    {
        RequestRewards();
        Complete();
        Guard.Tell(onOpenCompleted);
    }

    public void RequestRewards() => RewardManager.RequestTreasureBoxReward(this);

    protected override void OnCreated()
    {
        base.OnCreated();
        fsm = GetComponent<Vantrels>();
        interactionTip = World.Localization.Get(LocalizationID.UIBattle_TreasureBoxTip_Openable);
    }

    protected override void OnPhysicsStep() => fsm?.OnFixedUpdate();
}
