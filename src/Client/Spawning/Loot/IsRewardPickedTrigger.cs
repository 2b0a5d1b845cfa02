using Engine;

/// <summary>True when the player has picked the reward.</summary>
public class IsRewardPickedTrigger : BaseTrigger
{
    private Reward? reward;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        reward = reward.OrNone() ?? machine.GetComponent<Reward>();
    }

    public override bool Evaluate(Vantrels machine) => reward is { isPicked: true };
}
