using Engine;

/// <summary>A blow of a projectile, by the seconds of its state.</summary>
[Data]
public class ProjectileAttackInfo : AttackInfo
{
    public float startTime;
    public float endTime;

    /// <summary>Each repetition comes that much later.</summary>
    public float loopIntervalTime;

    /// <summary>No repetition begins after it; negative for no limit.</summary>
    public float loopEndTime;
}
