using Engine;

/// <summary>A box that a player can open once. The scripts define its contents.</summary>
public class TreasureBox : InteractiveObject
{
    private Vantrels? fsm;

    public string openStateName = "Open";

    [NotData]
    public Action? onOpenCompleted { get; set; }

    public TreasureBoxInfo treBoxInfo { get; } = new();

    internal override bool IsLocked =>
        RewardManager.GetTreasureBoxData(treBoxInfo.treasureBoxID) is { keyItemID: not 0 };

    internal override bool HasKey() => RewardManager.HasKeyForTreasureBox(treBoxInfo.treasureBoxID);

    public void Init(TreasureBoxInfo info, Action? onOpenCompleted)
    {
        treBoxInfo.CopyFrom(info);
        this.onOpenCompleted = onOpenCompleted;
        PlaceOnGround();
    }

    public override void Activate()
    {
        if (IsLocked)
            interactionTip = World.Localization.Get(
                HasKey()
                    ? LocalizationID.UIBattle_TreasureBoxTip_Openable
                    : LocalizationID.UIBattle_TreasureBoxTip_Locked
            );
        base.Activate();
    }

    /// <summary>The interaction ends when the open state is finished. Without states it never ends.</summary>
    public override void OnInteracted(Action? onCompleted) => fsm?.ChangeActiveStateByName(openStateName, null);

    public void OnOpenCompleted()
    {
        RequestRewards();
        Complete();
        Guard.Tell(onOpenCompleted);
    }

    public void RequestRewards() => RewardManager.RequestTreasureBoxReward(this);

    /// <summary>The opening is simulated, since the player is kept waiting for it.</summary>
    internal override void OnFixedUpdate(List<Player> players)
    {
        base.OnFixedUpdate(players);
        fsm?.OnFixedUpdate();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        fsm = GetComponent<Vantrels>();
        interactionTip = World.Localization.Get(LocalizationID.UIBattle_TreasureBoxTip_Openable);
    }
}
