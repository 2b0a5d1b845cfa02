using Engine;

// Speeds are in degrees a second.
public partial class CharacterMoveAgent
{
    public void LookAt(Transform? target)
    {
        if (target.IsAlive())
            LookAt(target.Position);
    }

    public void LookAt(Vector3 target) => LookTo(target - Transform.Position);

    /// <summary>Faces the horizontal part of a direction. Nothing happens if that is zero.</summary>
    public void LookTo(Vector3 direction)
    {
        direction.y = 0f;
        if (direction != Vector3.Zero)
            Transform.Forward = direction;
    }

    public void RotateTowards(Transform target, float rotationSpeed) =>
        RotateTowards(target.Position - Transform.Position, rotationSpeed);

    /// <summary>Turns to a direction the shorter way round, as far as a step allows.</summary>
    public void RotateTowards(Vector3 direction, float rotationSpeed)
    {
        direction.y = 0f;
        if (direction == Vector3.Zero)
            return;
        Vector3 angles = Transform.EulerAngles;
        float maxStep = rotationSpeed * Clock.FixedDelta;
        float turn = Mathf.DeltaAngle(angles.y, Quaternion.LookRotation(direction).EulerAngles.y);
        angles.y += Math.Clamp(turn, -maxStep, maxStep);
        Transform.EulerAngles = angles;
    }

    public void RotateByUp(float rotationSpeed) => Rotate(Vector3.Up, rotationSpeed);

    /// <summary>Turns about an axis of the world.</summary>
    public void Rotate(Vector3 axis, float rotationSpeed) =>
        Transform.Forward = Quaternion.AngleAxis(rotationSpeed * Clock.FixedDelta, axis) * Transform.Forward;
}
