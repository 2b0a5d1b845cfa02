namespace StatusEffectNameSpace;

/// <summary>Puts the character into a state, and limits its changes of state until the effect ends.</summary>
public class StunLogic : CharacterBaseLogic
{
    public string stunState = "";

    /// <summary>The changes of state that are allowed meanwhile.</summary>
    public Vantrels.TransitionRule[] transitionRules = [];

    public override void OnStart()
    {
        fsm?.ChangeActiveStateByName(stunState, null);
        fsm?.transitionRules.AddRange(transitionRules);
    }

    public override void OnFinish() => Array.ForEach(transitionRules, rule => fsm?.transitionRules.Remove(rule));

    public override bool OnUpdate() => true;
}
