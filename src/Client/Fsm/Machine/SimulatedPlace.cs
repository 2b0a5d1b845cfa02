using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// Where a step has to look for an object, in the engine's numbers. What has no place of its own in the simulation stands
/// still, so that its place in the picture is the same on every client.
/// </summary>
public readonly record struct SimulatedPlace(Vector3 Position, Quaternion Rotation)
{
    public static SimulatedPlace Of(Transform transform) =>
        transform.GetComponent<KvTransform>() is { } place
            ? new(place.position.ToVector3(), place.rotation.ToQuaternion())
            : new(transform.Position, transform.Rotation);
}
