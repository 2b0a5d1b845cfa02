using Engine;
using Lockstep.Math;
using Lockstep.PathFinding;
using Ray = Engine.Ray;

/// <summary>
/// Follows ways over the room's navmesh outside the simulation, on the engine's clock. It goes on whenever somebody updates
/// it, once a frame.
/// </summary>
public class PathAgent : Component
{
    /// <summary>Degrees a second.</summary>
    private const float TurnSpeed = 540f;

    /// <summary>So much higher or lower the ground may be than it was a frame ago.</summary>
    private const float Step = 1f;

    private readonly List<Vector3> path = [];
    private int next;
    private float speed;
    private float? lastSearch;

    public float maxSpeed = 1f;
    public float acceleration = 30f;

    /// <summary>Seconds before its goal in which it slows down.</summary>
    public float slowdownTime = 0.2f;

    /// <summary>How near to its goal the walker counts as there.</summary>
    public float endReachedDistance = 0.2f;

    /// <summary>Seconds from one search to the next.</summary>
    public float repathRate = 0.2f;

    /// <summary>The agent looks for ways; otherwise it goes on with the one it has.</summary>
    public bool canSearch = true;

    /// <summary>What it stands on, where it has no <see cref="CharacterController"/>.</summary>
    public LayerMask groundMask = new(-1);

    [NotData]
    public Vector3 destination { get; set; }

    /// <summary>Its destination moves with this, if it is set.</summary>
    [NotData]
    public Transform? target { get; set; }

    /// <summary>Tells whatever walks by this agent that it has arrived, before any script hears of it.</summary>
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

    /// <summary>The next update looks for another way.</summary>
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
        next = Math.Min(1, path.Count - 1); // It begins where the agent stands.
    }

    /// <summary>How far it is to the end, over all corners.</summary>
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

    /// <summary>Over the ground: heights are the ground's business.</summary>
    private Vector3 WayTo(Vector3 point) => (point - Transform.Position) with { y = 0f };

    private Vector3 StandAt(Vector3 place)
    {
        var down = new Ray(place + Vector3.Up * Step, Vector3.Down);
        return World.Physics.Raycast(down, Step * 2f, groundMask)?.Point ?? place;
    }
}
