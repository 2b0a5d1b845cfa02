using System.Text;
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Moves a character at a fixed height, and keeps it out of solid colliders.</summary>
public class SCharacterController : Component
{
    /// <summary>The result of a move. Clients compare the numbers.</summary>
    private enum Outcome
    {
        Free = 1,
        UnknownObstacle = 4,
        Cancelled = 5,
        PushedOut = 11,
    }

    private readonly List<KvColliderProxy> objList = new(capacity: 10);
    private KvColliderProxy? body;
    private LVector3 finalPos;
    private Outcome outcome;

    // False if a move comes near a trigger. Then the next collision step has to notice the move.
    private bool resetPrePos = true;

    /// <summary>The height of the ground that the character stands on.</summary>
    public LFloat groundY = LFloat.FromRaw(10);

    /// <summary>Null for a character that stops nobody, and before it has its place.</summary>
    internal KvColliderProxy? Body => body;

    /// <summary>How wide the body is; 0 without one.</summary>
    internal LFloat BodyRadius => body?.radius ?? LFloat.zero;

    public KvTransform transform3D => field ??= SceneObject.GetOrAddComponent<KvTransform>();

    /// <summary>
    /// Puts the character on the ground, and its body into the collision world. May be repeated. A body without a shape
    /// is logged and left out.
    /// </summary>
    public void DoInit()
    {
        transform3D.position = OnGround(transform3D.position);
        body = GetComponent<KvColliderProxy>();
        if (body is { allColliderInfos.Count: 0 })
        {
            Log.Error($"The {nameof(KvColliderProxy)} of character [{SceneObject.Name}] has no shape");
            body = null;
        }
        if (body != null)
            KvPhysicsManager.instance.AddCollider(body);
    }

    /// <summary>Moves by the horizontal part of an offset, through everything.</summary>
    public void MoveDirectly(LVector3 delMove)
    {
        LVector3 way = delMove.ClearY();
        if (way != LVector3.zero)
            Place(transform3D.position + way, refreshPrePos: true);
    }

    /// <summary>Moves by the horizontal part of an offset, unless a solid collider is there.</summary>
    public void Move(LVector3 delMove)
    {
        objList.Clear();
        LVector3 way = delMove.ClearY();
        if (way == LVector3.zero)
            return;
        LVector3 oldPos = OnGround(transform3D.position);
        if (body != null && LeadsThroughWall(oldPos, way))
        {
            outcome = Outcome.Cancelled;
            return;
        }
        MoveDirectly(way);
        if (body != null)
        {
            KvPhysicsManager.instance.QueryRegion(body, objList);
            if (objList.Count > 0)
                Place(Resolve(oldPos, way), resetPrePos);
            body.IsMoved |= !resetPrePos;
        }
        finalPos = transform3D.position;
        resetPrePos = true;
    }

    /// <summary>Clears the last move for the next life.</summary>
    public void EndLife()
    {
        objList.Clear();
        body = null;
        finalPos = LVector3.zero;
        outcome = default;
        resetPrePos = true;
    }

    public void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"len:{objList.Count} fpos:{finalPos._x},{finalPos._z} ");
        sb.Append($"cC:{(int)outcome} ac:{KvPhysicsManager.instance.collisionSystem.id2Proxy.Count} ");
    }

    internal LVector3 OnGround(LVector3 position) => new(position.x, groundY, position.z);

    /// <summary>A fast move could begin before a wall and end behind it.</summary>
    private bool LeadsThroughWall(LVector3 oldPos, LVector3 way) =>
        way.sqrMagnitude > LMath.Sqr(body!.radius)
        && KvCharacterMoveAgent.IsWallBetween(oldPos, oldPos + way, body.radius);

    /// <summary>The final position of a move, after it was checked for obstacles.</summary>
    private LVector3 Resolve(LVector3 oldPos, LVector3 way)
    {
        outcome = Outcome.Free;
        LVector3 newPos = transform3D.position;
        if (FindObstacle(oldPos) is not { } obstacle)
            return newPos;
        if (obstacle.Collider is not (Capsule or Sphere or AABB or OBB))
        {
            outcome = Outcome.UnknownObstacle;
            return newPos;
        }
        outcome = Outcome.Cancelled;
        body!.UpdatePosition(oldPos, resetPrePos);
        if (FindObstacle(oldPos) is not { Collider: not Capsule } around)
            return oldPos;

        // The body was inside something solid before the move, and didn't just touch a character: it is pushed out.
        LVector3 push = FindNormal(around, oldPos) * -way.magnitude;
        if (LeadsThroughWall(oldPos, push))
            return oldPos;
        outcome = Outcome.PushedOut;
        return oldPos + push;
    }

    /// <summary>The direction from the body to a solid one around it; never zero, so that everybody gets out.</summary>
    private LVector3 FindNormal(KvColliderProxy around, LVector3 oldPos)
    {
        LVector3 toMiddle = (around.Collider!.GetBoundSphere().c - oldPos).ClearY();
        LVector3 normal = toMiddle;
        switch (around.Collider, body!.Collider)
        {
            case (AABB box, Capsule own):
                Utils.TestAABBCapsuleEx(box, own, out _, out _, out normal);
                break;
            case (OBB box, Capsule own):
                Utils.TestOBBCapsuleEx(box, own, out _, out _, out normal);
                break;
        }
        // Deep inside a box no side is nearest.
        if (normal.ClearY() == LVector3.zero)
            normal = toMiddle == LVector3.zero ? LVector3.forward : toMiddle;
        return normal.normalized;
    }

    /// <summary>The first solid body nearby that overlaps this one and stops it.</summary>
    private KvColliderProxy? FindObstacle(LVector3 oldPos)
    {
        foreach (KvColliderProxy other in objList)
        {
            if (other.IsTrigger)
                resetPrePos = false;
            else if (KvColliderProxy.TestShapeWithShapeEx(body!, other) && !MayPart(other, oldPos))
                return other;
        }
        return null;
    }

    /// <summary>Characters that overlap already don't stop each other, so that they can separate.</summary>
    private bool MayPart(KvColliderProxy other, LVector3 oldPos) =>
        (other.Collider, body!.Collider) is (Capsule round, Capsule own)
        && (other.KvTransform.position - oldPos).ClearY().magnitude < round.r + own.r;

    private void Place(LVector3 position, bool refreshPrePos)
    {
        transform3D.position = OnGround(position);
        body?.UpdatePosition(transform3D.position, refreshPrePos);
    }
}
