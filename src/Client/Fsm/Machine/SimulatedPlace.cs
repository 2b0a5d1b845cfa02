using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// An object's position and rotation for simulated code, as floats. An object without a <see cref="KvTransform"/>
/// doesn't move, so its displayed transform is the same on every client.
/// </summary>
public readonly record struct SimulatedPlace(Vector3 Position, Quaternion Rotation)
{
    public static SimulatedPlace Of(Transform transform) =>
        transform.GetComponent<KvTransform>() is { } place
            ? new(place.position.ToVector3(), place.rotation.ToQuaternion())
            : new(transform.Position, transform.Rotation);
}
