using Lockstep;
using Lockstep.Math;

/// <summary>A behaviour that can run several times.</summary>
public abstract class RoomBehaviorRepeatable : RoomBehavior
{
    private LFloat cooldownLeft;

    /// <summary>The total number of runs. There is always one, and always a limit: 0 has the same effect as 1.</summary>
    public int maxExecutionTimes = 1;

    /// <summary>Simulated seconds between two runs.</summary>
    public LFloat executionCooldown;

    public bool isRestarting { get; private set; }

    /// <summary>How many runs of the behaviour have begun.</summary>
    public int executedTimes { get; private set; }

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (!isRestarting)
            return;
        cooldownLeft -= LockstepManager.DeltaTime;
        if (cooldownLeft > LFloat.zero)
            return;
        isRestarting = false;
        Begin();
    }

    public override bool Begin()
    {
        bool begins = base.Begin();
        if (begins)
            executedTimes++;
        return begins;
    }

    public override bool End()
    {
        if (!base.End())
            return false;
        if (executedTimes < maxExecutionTimes)
        {
            isRestarting = true;
            cooldownLeft = executionCooldown;
        }
        return true;
    }
}
