/// <summary>Holds while the observed state has no cooldown running.</summary>
public class CooldownFinishedTrigger : BaseTrigger
{
    public BaseState? observingState;

    public override bool Evaluate(Vantrels machine) =>
        observingState is not CooldownBaseState state || state.CooldownFinished();
}
