using Engine;
using Lockstep.Math;
using Lockstep.PathFinding;
using Ray = Engine.Ray;

/// <summary>
/// Follows paths on the room's navmesh outside the simulation, on the engine's clock. It only moves when
/// <see cref="DoUpdate"/> is called, which should be once a frame.
/// </summary>
public class PathAgent : Component
{
    /// <summary>Degrees a second.</summary>
    private const float TurnSpeed = 540f;

    /// <summary>How much the ground may rise or fall between two frames.</summary>
    private const float Step = 1f;

    private readonly List<Vector3> path = [];
    private int next;
    private float speed;
    private float? lastSearch;

    public float maxSpeed = 1f;
    public float acceleration = 30f;

    /// <summary>Seconds before its goal in which it slows down.</summary>
    public float slowdownTime = 0.2f;

    /// <summary>The distance at which the goal counts as reached.</summary>
    public float endReachedDistance = 0.2f;

    /// <summary>Seconds from one search to the next.</summary>
    public float repathRate = 0.2f;

    /// <summary>The agent searches for paths; otherwise it continues on the one it has.</summary>
    public bool canSearch = true;

    /// <summary>The layers of the ground, for an agent without a <see cref="CharacterController"/>.</summary>
    public LayerMask groundMask = new(-1);

    [NotData]
    public Vector3 destination { get; set; }

    /// <summary>If it is set, the destination follows this object.</summary>
    [NotData]
    public Transform? target { get; set; }

    /// <summary>Called on arrival, before any callback of scripts.</summary>
    internal Action? Arrived { get; set; }

    public virtual void DoUpdate()
    {
        if (target.IsAlive())
            destination = target.Position;
        if (canSearch && (lastSearch is not { } last || World.Clock.Time - last >= repathRate))
            SearchPath();
        if (path.Count == 0)
            return;
        float rest = FindRest();
        if (rest > endReachedDistance)
            Walk(rest);
        else
            OnTargetReached();
    }

    public virtual void OnTargetReached()
    {
        speed = 0f;
        Guard.Tell(Arrived);
    }

    /// <summary>Clears the path, so that the next update searches for another.</summary>
    protected void ClearPath()
    {
        path.Clear();
        lastSearch = null;
    }

    private void SearchPath()
    {
        lastSearch = World.Clock.Time;
        path.Clear();
        TrianglePointPath found = NavMeshManager.FindPath(Transform.Position.ToLVector3(), destination.ToLVector3());
        foreach (LVector3 point in found.vectors)
            path.Add(point.ToVector3());
        TrianglePointPath.Release(found);
        next = Math.Min(1, path.Count - 1); // The first point is the agent's own position.
    }

    /// <summary>The length of the path that is left.</summary>
    private float FindRest()
    {
        float rest = WayTo(path[next]).Magnitude;
        for (int i = next + 1; i < path.Count; i++)
            rest += Vector3.Distance(path[i - 1], path[i]);
        return rest;
    }

    private void Walk(float rest)
    {
        float seconds = World.Clock.Delta;
        speed = Mathf.MoveTowards(speed, MathF.Min(maxSpeed, rest / slowdownTime), acceleration * seconds);
        float length = speed * seconds;
        while (next < path.Count - 1 && WayTo(path[next]).Magnitude <= length)
            next++;
        Vector3 way = WayTo(path[next]).Normalized;
        if (way == Vector3.Zero)
            return;
        Transform.Rotation = Quaternion.RotateTowards(
            Transform.Rotation,
            Quaternion.LookRotation(way),
            TurnSpeed * seconds
        );
        if (GetComponent<CharacterController>() is { Enabled: true } body)
            body.SimpleMove(way * speed, seconds);
        else
            Transform.Position = StandAt(Transform.Position + way * length);
    }

    /// <summary>The horizontal offset to a point. The height follows the ground.</summary>
    private Vector3 WayTo(Vector3 point) => (point - Transform.Position) with { y = 0f };

    private Vector3 StandAt(Vector3 place)
    {
        var down = new Ray(place + Vector3.Up * Step, Vector3.Down);
        return World.Physics.Raycast(down, Step * 2f, groundMask)?.Point ?? place;
    }
}
