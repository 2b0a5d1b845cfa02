using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>The collision world of a room on the ground plane. A room can use its own implementation.</summary>
public interface ICollisionSystem
{
    /// <summary>The layer type that <see cref="DrawGizmos"/> shows.</summary>
    int ShowTreeId { get; set; }

    /// <inheritdoc cref="CollisionSystem.DoStart"/>
    void DoStart(int[][] interestingMasks, int[] allTypes);

    void DoUpdate(LFloat deltaTime);

    ColliderProxy? GetCollider(int id);

    void AddCollider(ColliderProxy collider);

    void RemoveCollider(ColliderProxy collider);

    /// <inheritdoc cref="CollisionSystem.Raycast(int, Ray2D, out LFloat, out int, LFloat)"/>
    bool Raycast(int layerType, Ray2D checkRay, out LFloat t, out int id, LFloat maxDistance);

    bool Raycast(int layerType, Ray2D checkRay, out LFloat t, out int id);

    /// <inheritdoc cref="CollisionSystem.QueryRegion(int, LVector2, LVector2, LVector2, FuncCollision)"/>
    void QueryRegion(int layerType, LVector2 pos, LVector2 size, LVector2 forward, FuncCollision callback);

    /// <inheritdoc cref="CollisionSystem.QueryRegion(int, LVector2, LFloat, FuncCollision)"/>
    void QueryRegion(int layerType, LVector2 pos, LFloat radius, FuncCollision callback);

    /// <summary>Draws the structure of the collision world, for debugging.</summary>
    void DrawGizmos();
}
