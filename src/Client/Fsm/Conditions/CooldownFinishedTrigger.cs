/// <summary>Holds while a state has rested for long enough.</summary>
public class CooldownFinishedTrigger : BaseTrigger
{
    public BaseState? observingState;

    public override bool Evaluate(Vantrels machine) =>
        observingState is not CooldownBaseState state || state.CooldownFinished();
}
