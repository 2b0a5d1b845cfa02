using System.Text;
using Engine;
using Lockstep;
using Lockstep.Math;
using Lockstep.PathFinding;
using Lockstep.Util;

/// <summary>Walks to its goals along paths on the navmesh.</summary>
public class KvMoveAgentAI : KvCharacterMoveAgent
{
    private readonly PathInterpolator interpolator = new();
    private TrianglePointPath? path;
    private MoveToCompletedCallback? onMoveToCompleted;
    private LVector3 goal;
    private bool reachedEndOfPath;
    private LFloat? lastRepath;
    private LVector3 lastPosition;
    private int blockedFrame;
    private bool turns = true;

    // Of the last step, for the dumps.
    private LVector3 moveLen;
    private LVector3 moveDir;
    private LVector3 oldPos;
    private LVector3 oldTarget;
    private LFloat oldDis;

    /// <summary>The agent moves; otherwise it only searches for paths.</summary>
    public bool enable = true;

    /// <summary>The agent searches for paths; otherwise it continues on the one it has.</summary>
    public bool canSearch = true;

    /// <summary>The distance to the end of the path at which the goal counts as reached.</summary>
    public LFloat endReachedDistance = LFloat.half;

    /// <summary>The agent heads for the point where the path leaves a circle of this radius around it.</summary>
    public LFloat pickNextWaypointDist = LFloat.one;

    /// <summary>Seconds from one search to the next.</summary>
    public LFloat repathRate = 0.5f;

    /// <summary>The number of steps without movement after which the agent gives up.</summary>
    public int maxBlockFrame = 20;

    [NotData]
    public LFloat Speed { get; set; }

    /// <summary>The agent neither moves nor searches for paths, as is always the case without a goal.</summary>
    [NotData]
    public bool paused
    {
        get;
        set
        {
            if (field && !value)
            {
                blockedFrame = 0;
                lastPosition = LVector3.zero;
            }
            field = value;
        }
    } = true;

    /// <summary>The agent's goal; zero for none.</summary>
    [NotData]
    public LVector3 TargetPos
    {
        get => goal;
        set => SetDestination(value);
    }

    /// <summary>The agent has reached its last goal, and no other was set since.</summary>
    public bool reachedDestination { get; private set; }

    /// <summary>Whether the next step searches for a path.</summary>
    public virtual bool shouldRecalculatePath => canSearch && MaySearchAgain() && !IsNearGoal(position);

    public bool hasPath => interpolator.valid;

    public LVector3 position => controller.transform3D.position;

    /// <summary>The next corner of the path that the character walks to.</summary>
    public LVector3 steeringTarget => hasPath ? interpolator.position : position;

    public LFloat remainingDistance =>
        hasPath ? interpolator.remainingDistance + (interpolator.position - position).magnitude : LFloat.MaxValue;

    /// <summary>Replaces the current goal, whose callback isn't called.</summary>
    /// <param name="rotationSpeed">
    /// 0 keeps the character's facing. With any other value it faces its direction of movement at once.
    /// </param>
    public override void MoveTo(
        LVector3 target,
        LFloat moveSpeed,
        LFloat rotationSpeed,
        MoveToCompletedCallback? callback = null
    )
    {
        Speed = moveSpeed;
        turns = rotationSpeed != 0;
        onMoveToCompleted = callback;
        SetDestination(target);
    }

    /// <summary>Changes the goal, but keeps the speed and the callback.</summary>
    public void SetDestination(LVector3 targetPos)
    {
        paused = reachedDestination = false;
        goal = targetPos;
    }

    public override void ResetMoveSpeed(LFloat moveSpeed) => Speed = moveSpeed;

    public override void Stop()
    {
        base.Stop();
        OnFinishPath(reached: false);
    }

    public override void EndLife()
    {
        base.EndLife();
        onMoveToCompleted = null;
        OnFinishPath(reached: false);
        Speed = blockedFrame = 0;
        lastRepath = null;
        reachedEndOfPath = reachedDestination = false;
        turns = true;
        oldDis = 0;
        lastPosition = moveLen = moveDir = oldPos = oldTarget = LVector3.zero;
    }

    public override void DoUpdate(LFloat deltaTime)
    {
        base.DoUpdate(deltaTime);
        if (paused)
            return;
        if (shouldRecalculatePath)
            FindPath();
        else if (!hasPath && IsNearGoal(position))
            OnFinishPath(reached: true);
        if (!enable || !hasPath)
            return;
        bool wasReached = reachedEndOfPath;
        reachedEndOfPath = Step(deltaTime) <= endReachedDistance;
        if (reachedEndOfPath && !wasReached)
            OnFinishPath(reached: true);
        if (IsBlocked())
            OnFinishPath(reached: false);
    }

    public override void DumpBuffer(StringBuilder sb)
    {
        Append("moveLen", moveLen);
        Append("dirX", moveDir);
        Append("target", goal);
        sb.Append($"canSeach:{MaySearchAgain()} canNextSeach:{shouldRecalculatePath} ");
        Append("oldPos", oldPos);
        Append("oldTarget", oldTarget);
        sb.Append($"oldDis:{oldDis._val} pickDis:{pickNextWaypointDist._val} ");
        if (path == null)
            return;
        sb.Append("path:");
        foreach (LVector3 point in path.vectors)
            sb.Append($" ({point._x},{point._y},{point._z}) ");
        base.DumpBuffer(sb);

        void Append(string name, LVector3 value) => sb.Append($"{name}:({value._x},{value._y},{value._z}) ");
    }

    public override void Dump(JsonObject s)
    {
        (s["moveLenX"], s["moveLenY"], s["moveLenZ"]) = (moveLen._x, moveLen._y, moveLen._z);
        (s["dirX"], s["dirY"], s["dirZ"]) = (moveDir._x, moveDir._y, moveDir._z);
    }

    private bool MaySearchAgain() => lastRepath is not { } last || LockstepManager.Time - last >= repathRate;

    private bool IsNearGoal(LVector3 place) => (place - goal).sqrMagnitude <= LMath.Sqr(endReachedDistance);

    private void FindPath()
    {
        lastRepath = LockstepManager.Time;
        ReleasePath();
        path = NavMeshManager.FindPath(position, goal);
        List<LVector3> points = path.vectors;
        if (points.Count == 0 || points[0] == goal)
        {
            OnFinishPath(reached: false);
            return;
        }
        if (path.end != goal.ClearY())
            LeaveMesh(path);
        interpolator.SetPath(points);
        reachedEndOfPath = false;
        interpolator.MoveToLocallyClosestPoint(position);
        interpolator.MoveToCircleIntersection2D(position, pickNextWaypointDist);
        if (remainingDistance > endReachedDistance)
            return;
        reachedEndOfPath = true;
        OnFinishPath(reached: true);
    }

    /// <summary>
    /// Lets a path end at a goal beside the navmesh, which keeps a distance from walls that is enough for the largest. Where
    /// this figure doesn't fit, the path ends at the mesh's edge.
    /// </summary>
    private void LeaveMesh(TrianglePointPath path)
    {
        if (HasWay(position, goal, controller.BodyRadius))
        {
            path.vectors.Clear();
            path.vectors.Add(position);
            path.vectors.Add(goal);
        }
        else if (HasWay(path.end, goal, controller.BodyRadius))
            path.vectors.Add(goal);
        else
            goal = path.end;
    }

    /// <summary>Walks one step along the path, and returns how much of the path was left before it.</summary>
    private LFloat Step(LFloat deltaTime)
    {
        oldPos = position;
        oldDis = interpolator.remainingDistance;
        interpolator.MoveToCircleIntersection2D(oldPos, pickNextWaypointDist);
        oldTarget = steeringTarget;
        LVector3 way = oldTarget - oldPos;
        moveDir = way.normalized;
        moveLen = moveDir * Speed * deltaTime;
        if (turns)
            LookTo(moveDir);
        MovePast(moveLen);
        return way.magnitude + LMath.Max(LFloat.zero, oldDis);
    }

    private bool IsBlocked()
    {
        if (LMath.Abs(Speed) < LFloat.EPSILON)
            return false;
        blockedFrame = position == lastPosition ? blockedFrame + 1 : 0;
        lastPosition = position;
        return blockedFrame >= maxBlockFrame;
    }

    /// <summary>Ends the walk before it calls the callback, which may set the next goal.</summary>
    private void OnFinishPath(bool reached)
    {
        // If the goal has changed, the end of the old path may be elsewhere.
        reachedDestination |= reached && (!hasPath || IsNearGoal(interpolator.endPoint));
        ReleasePath();
        goal = LVector3.zero;
        paused = true;
        MoveToCompletedCallback? callback = onMoveToCompleted;
        onMoveToCompleted = null;
        Guard.Tell(callback, reached, static (tell, reached) => tell(reached));
    }

    private void ReleasePath()
    {
        interpolator.SetPath(null);
        if (path == null)
            return;
        TrianglePointPath.Release(path);
        path.Clear();
        path = null;
    }
}
