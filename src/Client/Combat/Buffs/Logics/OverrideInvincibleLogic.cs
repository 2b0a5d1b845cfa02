namespace StatusEffectNameSpace;

/// <summary>Decides alone what can't harm the character.</summary>
public class OverrideInvincibleLogic : CharacterBaseLogic
{
    public InvincibleStatusMask invincibleStatus;

    public override void OnStart() => character!.OverrideInvincibleStatus(invincibleStatus);

    public override void OnFinish() => character!.RestoreInvinbleStatus();

    /// <summary>Sets the immunity in every step, since states write it too.</summary>
    public override bool OnUpdate()
    {
        // An effect that was ended in this step is still asked once.
        if (statusEffect!.isRunning)
            character!.OverrideInvincibleStatus(invincibleStatus);
        return true;
    }
}
