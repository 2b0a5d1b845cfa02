/// <summary>Holds when the current state has finished.</summary>
public class StateEndTrigger : BaseTrigger
{
    public override bool Evaluate(Vantrels machine) => machine.currentState is GameObjectBaseState { isFinished: true };
}
