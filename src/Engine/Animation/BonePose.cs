/*
 * Holds a bone's local transform as a plain value, so that BoneTrack.Sample can overwrite single
 * parts and leave the others as they were.
 */
namespace Engine;

/// <summary>Where a bone is, relative to its parent.</summary>
internal struct BonePose
{
    public Vector3 Position;
    public Quaternion Rotation;
    public Vector3 Scale;

    public static BonePose Of(Transform bone) =>
        new()
        {
            Position = bone.LocalPosition,
            Rotation = bone.LocalRotation,
            Scale = bone.LocalScale,
        };

    /// <summary>
    /// Mixes each part on its own: at 0.25, the position lies a quarter of the way from a to b.
    /// </summary>
    public static BonePose Lerp(in BonePose a, in BonePose b, float t) =>
        new()
        {
            Position = Vector3.Lerp(a.Position, b.Position, t),
            Rotation = Quaternion.Lerp(a.Rotation, b.Rotation, t),
            Scale = Vector3.Lerp(a.Scale, b.Scale, t),
        };
}
