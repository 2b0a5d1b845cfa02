using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Converts a collider of the engine to a shape of the collision world.</summary>
internal static class SimulatedShape
{
    /// <summary>Null for types of colliders that the collision world doesn't support.</summary>
    public static ColliderInfo? Of(Collider? drawn) =>
        drawn switch
        {
            BoxCollider box => new()
            {
                colType = EColType.OBB,
                center = box.Center.ToLVector3(),
                size = box.Size.ToLVector3(),
            },
            CapsuleCollider column => new()
            {
                colType = EColType.Capsule,
                center = column.Center.ToLVector3(),
                radius = column.Radius,
                height = column.Height,
            },
            SphereCollider ball => new()
            {
                colType = EColType.Sphere,
                center = ball.Center.ToLVector3(),
                radius = ball.Radius,
            },
            _ => null,
        };
}
