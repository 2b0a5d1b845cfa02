/*
 * Gives the loot states a common course: Init finds the item, restarts the clock and starts
 * effects and sounds, PreAction advances the clock and tells whether the state may go on, and
 * StateEnded stops what Init started. Derived states adjust this through the two virtual
 * properties.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>A state of a drop item, with its effects and sounds.</summary>
public class DropItemBaseState : GameObjectBaseState
{
    protected DropItem? dropItem;
    protected LFloat currentTime;

    public BaseFX[] stateFXs = [];
    public BaseAudioInfo[] audioInfos = [];

    /// <summary>Seconds.</summary>
    public LFloat duration = 1;

    protected virtual bool durationLimited => true;

    /// <summary>Whether to stop the effects of previous states.</summary>
    protected virtual bool stopOtherFXs => false;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        currentTime = LFloat.zero;
        dropItem = dropItem.OrNone() ?? machine.Need<DropItem>(this);
        if (dropItem == null)
            return;
        // Comes before PlayFX, so that the clearing can't affect this state's own effects.
        if (stopOtherFXs)
            dropItem.ClearFXs();
        StateComponent.PlayFX(machine.SceneObject, stateFXs);
        StateComponent.PlayAudio(machine.SceneObject, audioInfos);
    }

    public override bool PreAction(Vantrels machine)
    {
        if (!base.PreAction(machine) || dropItem == null)
            return false;
        if (!durationLimited)
            return true;
        currentTime += LockstepManager.DeltaTime;
        // The limit is inclusive: with a duration of 1 and steps of 0.25, the fifth call is the
        // first to fail.
        return currentTime <= duration;
    }

    public override void StateEnded(Vantrels machine)
    {
        StateComponent.StopFX(stateFXs);
        StateComponent.StopAudio(audioInfos);
        base.StateEnded(machine);
    }
}
