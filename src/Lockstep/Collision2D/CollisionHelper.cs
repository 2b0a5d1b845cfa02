using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>Tests whether shapes overlap. Only circles and boxes are supported; all others never overlap.</summary>
public static partial class CollisionHelper
{
    // The shape of a query's area, reused to avoid allocations.
    private static readonly COBB queryBox = new(LVector2.zero, LFloat.zero);
    private static readonly CCircle queryCircle = new();

    public static bool CheckCollision(
        ColliderPrefab col1,
        CTransform2D trans1,
        ColliderPrefab col2,
        CTransform2D trans2
    )
    {
        foreach (ColliderPart part in col2.parts)
        {
            if (CheckCollision(col1, trans1, part.collider, trans2 + part.transform))
                return true;
        }
        return false;
    }

    /// <param name="size">Half the size of a box that is turned to <paramref name="up"/>.</param>
    public static bool CheckCollision(
        ColliderPrefab col1,
        CTransform2D trans1,
        LVector2 pos,
        LVector2 size,
        LVector2 up
    )
    {
        queryBox.size = size;
        queryBox.radius = size.magnitude;
        queryBox.up = up;
        return CheckCollision(col1, trans1, queryBox, new() { pos = pos });
    }

    public static bool CheckCollision(ColliderPrefab col1, CTransform2D trans1, LVector2 pos, LFloat radius)
    {
        queryCircle.radius = radius;
        return CheckCollision(col1, trans1, queryCircle, new() { pos = pos });
    }

    /// <summary>The rotation in the transforms isn't applied to the shapes.</summary>
    public static bool CheckCollision(CBaseShape col1, Transform2D trans1, CBaseShape col2, Transform2D trans2) =>
        col1.TypeId <= col2.TypeId ? CheckPair(col1, trans1, col2, trans2) : CheckPair(col2, trans2, col1, trans1);

    private static bool CheckCollision(ColliderPrefab col1, CTransform2D trans1, CBaseShape col2, Transform2D trans2)
    {
        foreach (ColliderPart part in col1.parts)
        {
            if (CheckCollision(part.collider, trans1 + part.transform, col2, trans2))
                return true;
        }
        return false;
    }
}
