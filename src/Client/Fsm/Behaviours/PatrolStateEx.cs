using Engine;
using Lockstep.Math;

/// <summary>Walks to a random point around a centre, at an angle from where the character stands.</summary>
public class PatrolStateEx : WalkingState
{
    public enum CenterMode
    {
        /// <summary>Walks around the place where the character's life began.</summary>
        BornPosition,
        CurrentPosition,
    }

    private const int MaxAttempts = 3;

    public CenterMode centerMode;
    public LFloat patrolRadiusMin = 1;
    public LFloat patrolRadiusMax = 2;

    // Degrees, to either side.
    public LFloat patrolAngleMin = 60;
    public LFloat patrolAngleMax = 180;

    [NotData]
    public LVector3 patrolCenter { get; protected set; }

    /// <summary>The point on the ground that it walks to.</summary>
    public LVector3 targetPosition { get; private set; }

    /// <summary>The character keeps its facing, so that it may go sideways or backwards.</summary>
    protected virtual bool keepsFacing => false;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        isWayOver = true;
        if (character == null)
            return;
        SetupPatrolInfo(character);
        for (int i = 0; i < MaxAttempts && isWayOver; i++)
            CalculateTarget(character.transform3D);
    }

    /// <summary>Chooses the centre of the patrol.</summary>
    protected virtual void SetupPatrolInfo(Character owner) =>
        patrolCenter = centerMode == CenterMode.BornPosition ? owner.initialPosition : owner.transform3D.position;

    /// <summary>Draws a point and starts to walk there, if it has ground.</summary>
    private void CalculateTarget(Lockstep.Collision.KvTransform place)
    {
        LFloat radius = SimulationRandom.Range(patrolRadiusMin, patrolRadiusMax);
        LVector3 point = patrolCenter + CalculateDirToCenter(place) * radius;
        if (!KvCharacterMoveAgent.CalcValidPosition(point, out LVector3 ground))
            return;
        targetPosition = ground;
        isWayOver = false;
        WalkTo(ground, keepsFacing);
    }

    /// <summary>The direction from the centre to the character, turned by a random angle to either side.</summary>
    private LVector3 CalculateDirToCenter(Lockstep.Collision.KvTransform place)
    {
        LFloat angle = SimulationRandom.Range(patrolAngleMin, patrolAngleMax);
        int side = SimulationRandom.Range(0, 2) == 1 ? 1 : -1;
        LVector3 way = (place.position - patrolCenter).ClearY();
        return (way == LVector3.zero ? place.forward : way.normalized).RotateByUp(angle * side);
    }
}
