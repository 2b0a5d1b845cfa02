using Lockstep;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>The base of logics that rest for a while after they acted.</summary>
public abstract class CharacterCooldownLogic : CharacterBaseLogic
{
    /// <summary>Seconds.</summary>
    public LFloat logicCooldownTime = LFloat.one;

    /// <summary>The logic rests before it acts for the first time.</summary>
    public bool startWithCooldown;

    private LFloat targetTime;

    public bool IsCooldownFinished() => LockstepManager.Time >= targetTime;

    public void ResetCooldown() => targetTime = LockstepManager.Time + logicCooldownTime;

    public override bool IsAvailable() => base.IsAvailable() && IsCooldownFinished();

    public virtual void OnTriggered() => ResetCooldown();

    public override void OnStart()
    {
        // By way of a float, which loses a little of some numbers: the game is balanced with that.
        if (effectData is { } row)
            logicCooldownTime = row.logicCooldownTime.ToFloat();
        targetTime = LFloat.zero;
        if (startWithCooldown)
            ResetCooldown();
    }

    public override void OnFinish() { }

    public override bool OnUpdate() => true;
}
