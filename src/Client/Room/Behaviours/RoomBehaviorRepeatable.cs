using Lockstep.Math;

/// <summary>A behaviour that may begin anew after its end.</summary>
public abstract class RoomBehaviorRepeatable : RoomBehavior
{
    /// <summary>The first run counts.</summary>
    public int maxExecutionTimes = 1;
    public LFloat executionCooldown;
}
