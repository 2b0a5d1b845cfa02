using Lockstep;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>The base of logics that have a cooldown after they acted.</summary>
public abstract class CharacterCooldownLogic : CharacterBaseLogic
{
    /// <summary>Seconds.</summary>
    public LFloat logicCooldownTime = LFloat.one;

    /// <summary>The cooldown also runs before the first action.</summary>
    public bool startWithCooldown;

    private LFloat targetTime;

    public bool IsCooldownFinished() => LockstepManager.Time >= targetTime;

    public void ResetCooldown() => targetTime = LockstepManager.Time + logicCooldownTime;

    public override bool IsAvailable() => base.IsAvailable() && IsCooldownFinished();

    public virtual void OnTriggered() => ResetCooldown();

    public override void OnStart()
    {
        // Converted through a float, which rounds some values a little. The game is balanced with these values.
        if (effectData is { } row)
            logicCooldownTime = row.logicCooldownTime.ToFloat();
        targetTime = LFloat.zero;
        if (startWithCooldown)
            ResetCooldown();
    }

    public override void OnFinish() { }

    public override bool OnUpdate() => true;
}
