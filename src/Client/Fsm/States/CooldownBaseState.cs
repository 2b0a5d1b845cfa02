using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>A state that may need a rest after its use. Meanwhile no trigger leads to it.</summary>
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

    /// <summary>The state has to rest before its first use too.</summary>
    public bool resetBeforeFirstTimeUse = true;

    /// <summary>When the rest is over, on the simulation's clock.</summary>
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

    /// <summary>Each life of a pooled figure begins like the first.</summary>
    public override void OnSpawned(SpawnPool pool)
    {
        base.OnSpawned(pool);
        RestBeforeFirstUse();
    }

    public override void OnDespawned(SpawnPool pool)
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
