using Lockstep.Logging;
using Lockstep.Math;
using Lockstep.UnsafeCollision2D;

namespace Lockstep.Collision2D;

/// <summary>A shape and its offset from the collider it belongs to.</summary>
public class ColliderPart(CBaseShape collider, CTransform2D transform)
{
    public CBaseShape collider = collider;

    /// <summary>The shape's offset on the collider. Its rotation isn't used.</summary>
    public CTransform2D transform = transform;
}

/// <summary>Shapes that colliders can share. All of them collide; the first gives the bounds.</summary>
public class ColliderPrefab
{
    public readonly List<ColliderPart> parts = [];

    public ColliderPrefab() { }

    /// <summary>A single shape in the middle.</summary>
    public ColliderPrefab(CBaseShape shape) => parts.Add(new(shape, new()));

    public CBaseShape collider => parts[0].collider;

    public CTransform2D transform => parts[0].transform;

    /// <summary>The bounds of the first shape in any rotation, relative to the collider's position.</summary>
    public LRect GetBounds()
    {
        switch (collider)
        {
            case CCircle { TypeId: EShape2D.Circle or EShape2D.OBB } round:
                return LRect.CreateRect(transform.pos, new(round.radius, round.radius));
            case CAABB box:
                return LRect.CreateRect(transform.pos, box.size);
            default:
                Debug.LogError("No support type" + collider.TypeId);
                return LRect.zero;
        }
    }

    public override string ToString() => collider.ToString()!;
}
