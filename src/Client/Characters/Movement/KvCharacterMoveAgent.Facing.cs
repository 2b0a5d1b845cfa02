using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

// Speeds are in degrees a second.
public partial class KvCharacterMoveAgent
{
    /// <summary>
    /// The turn in progress: the rotation after its last step, with the exact angles. Angles that are read back from
    /// the rotation would lose the small steps of a slow turn.
    /// </summary>
    private (LQuaternion Rotation, LVector3 Angles)? turning;

    public void LookAt(KvTransform? target)
    {
        if (target != null)
            LookAt(target.position);
    }

    public void LookAt(LVector3 target) => LookTo(target - Place.position);

    /// <summary>Faces the horizontal part of a direction. Nothing happens if that is zero.</summary>
    public void LookTo(LVector3 direction)
    {
        LVector3 way = direction.ClearY();
        if (way != LVector3.zero)
            Place.rotation = LQuaternion.LookRotation(way);
    }

    public void RotateTowards(KvTransform target, LFloat rotationSpeed) =>
        RotateTowards(target.position - Place.position, rotationSpeed);

    /// <summary>Turns to a direction the shorter way round, as far as a step allows.</summary>
    public void RotateTowards(LVector3 direction, LFloat rotationSpeed)
    {
        LVector3 way = direction.ClearY();
        if (way == LVector3.zero)
            return;
        LVector3 angles = FindAngles();
        LFloat maxStep = rotationSpeed * LockstepManager.DeltaTime;
        LFloat goal = LQuaternion.LookRotation(way).eulerAngles.y;
        LFloat turn = goal - angles.y;
        while (turn >= 180)
            turn -= 360;
        while (turn < -180)
            turn += 360;
        // Calculated back from the goal, so that the yaw doesn't add up whole turns.
        angles.y = LMath.Abs(turn) <= maxStep ? goal : goal - turn + maxStep * LMath.Sign(turn);
        TurnTo(angles);
    }

    public void RotateByUp(LFloat rotationSpeed) => Rotate(LVector3.up, rotationSpeed);

    /// <summary>Turns about an axis of the world.</summary>
    public void Rotate(LVector3 axis, LFloat rotationSpeed)
    {
        LFloat step = rotationSpeed * LockstepManager.DeltaTime;
        if (axis.ClearY() != LVector3.zero)
        {
            Place.Rotate(axis, step, TransformSpace.World);
            return;
        }
        LVector3 angles = FindAngles();
        LFloat yaw = angles.y + step * LMath.Sign(axis.y);
        // Removes whole turns, which would add up rounding errors.
        angles.y = LFloat.FromRaw(yaw._val % (360 * LFloat.Precision));
        TurnTo(angles);
    }

    /// <summary>
    /// The exact angles of the turn in progress; those of the rotation if something else has turned the character.
    /// </summary>
    private LVector3 FindAngles()
    {
        LQuaternion rotation = Place.rotation;
        return turning?.Rotation == rotation ? turning.Value.Angles : rotation.eulerAngles;
    }

    private void TurnTo(LVector3 angles)
    {
        Place.rotation = LQuaternion.Euler(angles);
        turning = (Place.rotation, angles);
    }
}
