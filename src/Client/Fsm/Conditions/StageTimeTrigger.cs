using Lockstep.Math;

/// <summary>Holds in a part of the stage's time, which begins after 0.</summary>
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
