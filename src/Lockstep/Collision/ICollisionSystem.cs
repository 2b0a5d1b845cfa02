using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>The collision world of a room. A room can use its own implementation.</summary>
public interface ICollisionSystem
{
    /// <summary>For worlds divided into several trees: the one that <see cref="DrawGizmos"/> shows.</summary>
    int ShowTreeId { get; set; }

    void DoStart();

    void DoUpdate(LFloat deltaTime);

    KvColliderProxy? GetCollider(int id);

    void AddCollider(KvColliderProxy collider);

    void RemoveCollider(KvColliderProxy collider);

    /// <summary>Draws the structure of the collision world, for debugging.</summary>
    void DrawGizmos();
}
