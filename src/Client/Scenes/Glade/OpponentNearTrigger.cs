using Lockstep.Math;

/// <summary>Holds when an opponent is near enough to strike, after a rest.</summary>
public class OpponentNearTrigger : CharacterBaseTrigger
{
    /// <summary>Between the bodies.</summary>
    public LFloat reach = 1;

    /// <summary>Seconds in the state before.</summary>
    public LFloat rest;

    public override bool Evaluate(Vantrels machine) =>
        machine.currentState is GameObjectBaseState state
        && state.stateTime >= rest
        && FactionManager.Instance.FindLOpponent(
            fightableCharacter,
            reach + (character?.bodyLRadius ?? 0),
            CharacterFindMode.Closest
        ) != null;
}
