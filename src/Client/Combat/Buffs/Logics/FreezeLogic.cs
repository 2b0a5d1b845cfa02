namespace StatusEffectNameSpace;

/// <summary>Holds the character where it is.</summary>
public class FreezeLogic : CharacterBaseLogic
{
    /// <summary>The state to enter when the effect ends.</summary>
    public string nextState = "";

    /// <summary>The changes of state that are allowed meanwhile.</summary>
    public Vantrels.TransitionRule[] transitionRules = [];

    public override void OnStart()
    {
        fsm?.transitionRules.AddRange(transitionRules);
        character!.LockCharacter(true);
    }

    public override void OnFinish()
    {
        character!.LockCharacter(character.IsAILocked);
        Array.ForEach(transitionRules, rule => fsm?.transitionRules.Remove(rule));
        // The machine is inactive if the character is returning to its pool.
        if (nextState != "" && !character.isDead && fsm is { isActive: true })
            fsm.ChangeActiveStateByName(nextState, null);
    }

    public override bool OnUpdate() => true;
}
