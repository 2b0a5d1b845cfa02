using Lockstep.Math;

/// <summary>Holds while the stage's time is in a certain range, and never at time 0.</summary>
public class StageTimeTrigger : BaseTrigger
{
    public LFloat minTimeInclusive;
    public LFloat maxTimeExclusive;

    public override bool Evaluate(Vantrels machine)
    {
        LFloat time = RoomStatic.status.stageTime;
        return time > 0 && time >= minTimeInclusive && time < maxTimeExclusive;
    }
}
