using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// Lets a character slide out of others after a leap: while it floats it passes through everybody, and may come down
/// inside them. It also makes way for monsters that appear where it stands.
/// </summary>
internal sealed class Landing(KvCharacterMoveAgent agent)
{
    /// <summary>
    /// It looks out for so long, since who appears may have no body at first; not longer, since somebody may follow it.
    /// </summary>
    private const int MostSteps = 40;

    private const int Directions = 16;

    /// <summary>Metres a step.</summary>
    private static readonly LFloat pace = 0.15f;

    /// <summary>Metres within which it searches for a free place.</summary>
    private static readonly LFloat farthest = 3;

    private static readonly LVector3[] directions =
    [
        .. Enumerable
            .Range(0, Directions)
            .Select(static i => LVector3.forward.RotateByUp((LFloat)360 / Directions * i)),
    ];

    /// <summary>Filled only during a search.</summary>
    private static readonly List<KvColliderProxy> near = [];

    private int stepsLeft;

    /// <summary>Kept until it is out, or it would tremble between others that move; zero before it is found.</summary>
    private LVector3 way;

    /// <summary>Whoever walks gets out by himself, and nothing may hold him back.</summary>
    public bool IsWalking { get; set; }

    public void Begin() => (stepsLeft, way) = (MostSteps, LVector3.zero);

    public void End() => stepsLeft = 0;

    public void Update()
    {
        if (agent.SceneObject.Layer == GameLayer.ID.Float)
            Begin();
        else if (stepsLeft > 0 && agent.controller.Body is { } body)
        {
            stepsLeft--;
            body.IsMoved = true; // Grass doesn't notice who floats into it.
            GetOut(body);
        }
        IsWalking = false;
    }

    private void GetOut(KvColliderProxy body)
    {
        // Whoever was teleported may still stand a little in the ground, which counts as an obstacle.
        LVector3 here = agent.controller.OnGround(body.KvTransform.position);
        if (IsWalking || FindObstacle(body, here) == null)
        {
            way = LVector3.zero;
            return;
        }
        if (way == LVector3.zero || IsWall(FindObstacle(body, here + way * pace)))
            way = FindWayOut(body, here);
        agent.MoveDirectly(way * pace);
    }

    /// <summary>The direction of the nearest free place that isn't behind a wall; zero without one.</summary>
    private static LVector3 FindWayOut(KvColliderProxy body, LVector3 here)
    {
        LVector3 wayOut = LVector3.zero;
        LFloat nearest = farthest;
        foreach (LVector3 direction in directions)
        {
            for (LFloat distance = pace; distance < nearest; distance += pace)
            {
                KvColliderProxy? obstacle = FindObstacle(body, here + direction * distance);
                if (obstacle == null)
                    (wayOut, nearest) = (direction, distance);
                else if (IsWall(obstacle))
                    break;
            }
        }
        return wayOut;
    }

    /// <summary>What a body would be inside of at a place; a wall rather than anything else.</summary>
    private static KvColliderProxy? FindObstacle(KvColliderProxy body, LVector3 place)
    {
        KvColliderProxy? obstacle = null;
        body.UpdatePosition(place, refreshPrePos: false);
        KvPhysicsManager.instance.QueryRegion(body, near);
        foreach (KvColliderProxy other in near)
        {
            if (!other.IsTrigger && !IsWall(obstacle) && KvColliderProxy.TestShapeWithShapeEx(body, other))
                obstacle = other;
        }
        near.Clear();
        body.UpdatePosition(body.KvTransform.position, refreshPrePos: false);
        return obstacle;
    }

    private static bool IsWall(KvColliderProxy? obstacle) => obstacle?.SceneObject.Layer == GameLayer.ID.Wall;
}
