/// <summary>Leads out of a player's attack that is through.</summary>
public class PlayerAttackEndTrigger : PlayerBaseTrigger
{
    /// <summary>Where an AI thinks before its next attack.</summary>
    private const string AIState = "AttackIdle";

    public override bool Evaluate(Vantrels machine) =>
        base.Evaluate(machine) && machine.currentState is GameObjectBaseState { isFinished: true };

    public override void ChangeToTransitionState(Vantrels machine)
    {
        if (player!.IsAIOn && machine.GetStateByName(AIState) is { } state)
            machine.ChangeActiveState(state, null);
        else
            player.ChangeToIdleState(force: false);
    }
}
