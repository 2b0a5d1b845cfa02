using Lockstep.Math;

/// <summary>Walks about a place.</summary>
public class PatrolStateEx : CharacterBaseState
{
    public enum CenterMode
    {
        BornPosition,
        CurrentPosition,
    }

    public CenterMode centerMode;
    public LFloat patrolRadiusMin = 1;
    public LFloat patrolRadiusMax = 2;

    // Degrees, to either side.
    public LFloat patrolAngleMin = 60;
    public LFloat patrolAngleMax = 180;

    /// <summary>Chooses the place.</summary>
    protected virtual void SetupPatrolInfo(Character owner) { }
}
