/// <summary>Leads out of a player's attack that has finished.</summary>
public class PlayerAttackEndTrigger : PlayerBaseTrigger
{
    /// <summary>The state in which an AI waits before its next attack.</summary>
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
