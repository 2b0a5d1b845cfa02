using Engine;

/// <summary>An attack of a projectile, timed in seconds of its state.</summary>
[Data]
public class ProjectileAttackInfo : AttackInfo
{
    public float startTime;
    public float endTime;

    /// <summary>Seconds between the repetitions of the attack.</summary>
    public float loopIntervalTime;

    /// <summary>No repetition begins after it; negative for no limit.</summary>
    public float loopEndTime;
}
