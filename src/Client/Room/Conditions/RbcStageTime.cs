using Lockstep.Math;

/// <summary>Holds during an interval of the stage's time, which the scripts set.</summary>
public class RbcStageTime : RoomBehaviorCondition
{
    public LFloat minTimeInclusive;
    public LFloat maxTimeExclusive;

    public override bool Evaluate() => IsNow(minTimeInclusive, maxTimeExclusive);

    internal static bool IsNow(LFloat min, LFloat max)
    {
        LFloat time = RoomStatic.status.stageTime;
        return time > LFloat.zero && min <= time && time < max;
    }
}
