using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>A state that may have a cooldown, during which no trigger leads to it.</summary>
public class CooldownBaseState : AnimationBasedState
{
    public enum CooldownMode
    {
        ResetOnStart,
        ResetOnEnd,
    }

    public bool cooldownable;
    public CooldownMode cooldownMode = CooldownMode.ResetOnEnd;

    /// <summary>Seconds.</summary>
    public LFloat cooldownTime;

    /// <summary>The cooldown also runs before the first use.</summary>
    public bool resetBeforeFirstTimeUse = true;

    /// <summary>The end of the cooldown, on the simulation's clock.</summary>
    [NotData]
    public LFloat targetTime;

    public void TriggerCooldown() => targetTime = LockstepManager.Time + cooldownTime;

    public virtual bool CooldownFinished() => !cooldownable || LockstepManager.Time >= targetTime;

    public override bool Available() => CooldownFinished();

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (cooldownable && cooldownMode == CooldownMode.ResetOnStart)
            TriggerCooldown();
    }

    public override void StateEnded(Vantrels machine)
    {
        if (cooldownable && cooldownMode == CooldownMode.ResetOnEnd)
            TriggerCooldown();
        base.StateEnded(machine);
    }

    /// <summary>Starts the cooldown before the first use anew in each life of a pooled object.</summary>
    public override void OnSpawned(SpawnPool pool)
    {
        base.OnSpawned(pool);
        RestBeforeFirstUse();
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        targetTime = LFloat.zero;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        RestBeforeFirstUse();
    }

    private void RestBeforeFirstUse()
    {
        if (cooldownable && resetBeforeFirstTimeUse)
            TriggerCooldown();
    }
}
