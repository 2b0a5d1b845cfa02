namespace StatusEffectNameSpace;

/// <summary>Puts the character into a state that it can't leave as it likes.</summary>
public class StunLogic : CharacterBaseLogic
{
    public string stunState = "";

    /// <summary>The changes that are left to it.</summary>
    public Vantrels.TransitionRule[] transitionRules = [];

    public override void OnStart()
    {
        fsm?.ChangeActiveStateByName(stunState, null);
        fsm?.transitionRules.AddRange(transitionRules);
    }

    public override void OnFinish() => Array.ForEach(transitionRules, rule => fsm?.transitionRules.Remove(rule));

    public override bool OnUpdate() => true;
}
