using Engine;
using Lockstep;

/// <summary>A move of the figure in training.</summary>
public class TrainingButton : BattleButton
{
    public TrainingRoom? room;

    /// <summary>The state whose rest the mask shows.</summary>
    public string stateName = "";
    public Vantrels? machine;

    protected override InputManager? Inputs => room?.Inputs;

    protected override float FindRest() =>
        machine?.GetStateByName(stateName) is CooldownBaseState { cooldownable: true } state
            ? Mathf.Clamp01((state.targetTime - LockstepManager.Time).ToFloat() / state.cooldownTime.ToFloat())
            : 0f;
}
