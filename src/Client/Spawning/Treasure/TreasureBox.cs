using Engine;

/// <summary>A box that a player can open once.</summary>
public class TreasureBox : InteractiveObject
{
    public string openStateName = "Open";

    public TreasureBoxInfo treBoxInfo { get; } = new();

    public void Init(TreasureBoxInfo info, Action? onOpenCompleted) => treBoxInfo.CopyFrom(info);

    public void OnOpenCompleted() { }

    public void RequestRewards() { }
}
