/*
 * Gives reward states their common course: Init restarts the clock and plays effects and sounds,
 * PreAction advances the clock and tells whether the state goes on, and StateEnded stops what Init
 * played. Subclasses adjust it through the two flags and call the base methods, which also find
 * the reward they work on.
 */
using Engine;

/// <summary>A state of a reward, with its effects and sounds.</summary>
public class RewardBaseState : GameObjectBaseState
{
    protected Reward? reward;
    protected float currentTime;

    public BaseFX[] stateFXs = [];
    public BaseAudioInfo[] audioInfos = [];

    /// <summary>Seconds.</summary>
    public float duration = 1f;

    protected virtual bool durationLimited => true;

    /// <summary>Whether to stop the effects of previous states.</summary>
    protected virtual bool stopOtherFXs => false;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        currentTime = 0f;
        reward = reward.OrNone() ?? machine.Need<Reward>(this);
        if (reward == null)
            return;
        if (stopOtherFXs)
            reward.ClearFXs();
        StateComponent.PlayFX(machine.SceneObject, stateFXs);
        StateComponent.PlayAudio(machine.SceneObject, audioInfos);
    }

    public override bool PreAction(Vantrels machine)
    {
        base.PreAction(machine);
        currentTime += Clock.FixedDelta;
        // With a duration of 1 and steps of 0.25, the fourth call still returns true and the fifth
        // false.
        return reward != null && (!durationLimited || currentTime <= duration);
    }

    public override void StateEnded(Vantrels machine)
    {
        StateComponent.StopFX(stateFXs);
        StateComponent.StopAudio(audioInfos);
        base.StateEnded(machine);
    }
}
