namespace StatusEffectNameSpace;

/// <summary>Replaces the character's immunities while the effect runs.</summary>
public class OverrideInvincibleLogic : CharacterBaseLogic
{
    public InvincibleStatusMask invincibleStatus;

    public override void OnStart() => character!.OverrideInvincibleStatus(invincibleStatus);

    public override void OnFinish() => character!.RestoreInvinbleStatus();

    /// <summary>Sets the immunity in every step, since states write it too.</summary>
    public override bool OnUpdate()
    {
        // An effect that was removed in this step is still updated once.
        if (statusEffect!.isRunning)
            character!.OverrideInvincibleStatus(invincibleStatus);
        return true;
    }
}
