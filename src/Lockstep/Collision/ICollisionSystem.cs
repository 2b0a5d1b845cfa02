using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>What a room asks of its collision world, so that it may bring another one.</summary>
public interface ICollisionSystem
{
    /// <summary>For worlds that are divided: which part <see cref="DrawGizmos"/> shows.</summary>
    int ShowTreeId { get; set; }

    void DoStart();

    void DoUpdate(LFloat deltaTime);

    KvColliderProxy? GetCollider(int id);

    void AddCollider(KvColliderProxy collider);

    void RemoveCollider(KvColliderProxy collider);

    /// <summary>Draws how the world is divided, for whoever looks for a fault.</summary>
    void DrawGizmos();
}
