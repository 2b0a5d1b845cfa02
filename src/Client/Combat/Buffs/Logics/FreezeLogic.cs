namespace StatusEffectNameSpace;

/// <summary>Holds the character where it is.</summary>
public class FreezeLogic : CharacterBaseLogic
{
    /// <summary>Entered when the character is free again.</summary>
    public string nextState = "";

    /// <summary>The changes that are left to it.</summary>
    public Vantrels.TransitionRule[] transitionRules = [];

    public override void OnStart()
    {
        fsm?.transitionRules.AddRange(transitionRules);
        character!.LockCharacter(true);
    }

    public override void OnFinish()
    {
        character!.LockCharacter(false);
        Array.ForEach(transitionRules, rule => fsm?.transitionRules.Remove(rule));
        // The machine of a character that goes back to its pool has stopped already.
        if (nextState != "" && !character.isDead && fsm is { isActive: true })
            fsm.ChangeActiveStateByName(nextState, null);
    }

    public override bool OnUpdate() => true;
}
