using Engine;
using Lockstep.Math;

/// <summary>Directions on the ground: as fixed-point numbers for the simulation, as floats for the picture.</summary>
public static class Directions
{
    public static Vector3 ClearY(this Vector3 vec) => new(vec.x, 0f, vec.z);

    public static LVector3 ClearY(this LVector3 vec) => new(vec.x, LFloat.zero, vec.z);

    /// <summary>Forward if the vector has no horizontal part.</summary>
    public static Vector3 ClearYAndNormalize(this Vector3 vec) =>
        vec.ClearY() == Vector3.Zero ? Vector3.Forward : vec.ClearY().Normalized;

    /// <inheritdoc cref="ClearYAndNormalize(Vector3)"/>
    public static LVector3 ClearYAndNormalize(this LVector3 vec) =>
        vec.ClearY() == LVector3.zero ? LVector3.forward : vec.ClearY().normalized;

    public static Vector3 RotateByUp(this Vector3 vec, float angle) => Quaternion.AngleAxis(angle, Vector3.Up) * vec;

    public static LVector3 RotateByUp(this LVector3 vec, LFloat angle) =>
        LQuaternion.AngleAxis(angle, LVector3.up) * vec;
}
