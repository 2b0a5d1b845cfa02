namespace Engine;

/// <summary>What a character controller touched during a move.</summary>
[Flags]
public enum CollisionFlags
{
    None = 0,
    Sides = 1,
    Above = 2,
    Below = 4,
}

/// <summary>
/// An upright capsule that walks: it slides along walls, climbs low steps and gentle slopes, and stands on what is below.
/// It moves only when told to.
/// </summary>
public sealed class CharacterController : RoundCollider
{
    // Shallower contacts are rounding errors of a capsule that just touches.
    private const float Slack = 1e-4f;
    private const int MaxSubSteps = 256;
    private const int MaxPushes = 8;

    private static readonly Action<Component, Collider> Hit = (hearer, other) =>
        (hearer as IControllerListener)?.OnControllerHit(other);

    private readonly List<Collider> obstacles = [];
    private readonly List<Collider> hits = [];
    private float fallSpeed;

    /// <summary>The height from end to end, with both round caps.</summary>
    public float Height
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = 2f;

    /// <summary>Steps up to this height are no obstacle.</summary>
    public float StepOffset { get; set; } = 0.3f;

    /// <summary>In degrees. Steeper ground acts as a wall: a character can't stand on it.</summary>
    public float SlopeLimit { get; set; } = 45f;

    /// <summary>The last move ended on the ground.</summary>
    public bool IsGrounded { get; private set; }

    /// <summary>Moves by <paramref name="way"/>, as far as obstacles allow. Does nothing while disabled.</summary>
    public CollisionFlags Move(Vector3 way)
    {
        if (!IsRunning)
            return CollisionFlags.None;
        Refresh();
        FindObstacles(way);
        hits.Clear();
        CollisionFlags touched = Walk(way, out Vector3 moved);
        Transform.Position += moved;
        IsGrounded = (touched & CollisionFlags.Below) != 0;
        TellHits();
        return touched;
    }

    /// <summary>
    /// Moves horizontally at a velocity for some seconds, ignoring its y, and applies gravity. True when the move ends
    /// on the ground.
    /// </summary>
    public bool SimpleMove(Vector3 velocity, float seconds)
    {
        velocity.y = 0f;
        fallSpeed += Physics.Gravity * seconds;
        // Presses a grounded character down as fast as it walks, so that it stays on the ground down a slope.
        float down = IsGrounded ? MathF.Max(fallSpeed, velocity.Magnitude) : fallSpeed;
        Move((velocity + Vector3.Down * down) * seconds);
        if (IsGrounded)
            fallSpeed = 0f;
        return IsGrounded;
    }

    // The capsule stays upright when the object is tilted. Its radius scales with the larger horizontal scale.
    private protected override Bounds Place()
    {
        Vector3 scale = Transform.LossyScale;
        float widest = MathF.Max(MathF.Abs(scale.x), MathF.Abs(scale.z));
        Shape = Stretch(Vector3.Up, Height * MathF.Abs(scale.y), Radius * widest);
        return Shape.Bounds;
    }

    private void FindObstacles(Vector3 way)
    {
        Bounds area = Shape.Bounds.Union(Shape.Moved(way).Bounds);
        area.extents += Vector3.One * (StepOffset + Slack);
        World.Physics.FindObstacles(this, area, obstacles);
    }

    /// <summary>Moves in steps short enough not to pass through thin obstacles.</summary>
    private CollisionFlags Walk(Vector3 way, out Vector3 moved)
    {
        moved = way;
        if (obstacles.Count == 0)
            return CollisionFlags.None;

        int count = (int)System.Math.Clamp(MathF.Ceiling(way.Magnitude / (Shape.Radius / 2f)), 1f, MaxSubSteps);
        var touched = CollisionFlags.None;
        moved = Vector3.Zero;
        for (int i = 0; i < count; i++)
        {
            Vector3 next = moved + way / count;
            if (TryPushOut(ref next, ref touched) || FindDeepest(moved, out _) != null)
                moved = next;
        }
        return touched;
    }

    /// <summary>Frees the capsule from what it sticks in after a step; false when there is no room for it.</summary>
    private bool TryPushOut(ref Vector3 moved, ref CollisionFlags touched)
    {
        for (int i = 0; i < MaxPushes; i++)
        {
            if (FindDeepest(moved, out Collider? obstacle) is not { } contact)
                return true;
            if (!hits.Contains(obstacle!))
                hits.Add(obstacle!);
            moved += PushOut(contact, obstacle!, Shape.Moved(moved), ref touched);
        }
        return false;
    }

    private Penetration? FindDeepest(Vector3 moved, out Collider? obstacle)
    {
        Capsule capsule = Shape.Moved(moved);
        Penetration? deepest = null;
        obstacle = null;
        foreach (Collider candidate in obstacles)
        {
            if (candidate.Stop(capsule) is not { } contact || contact.Depth <= (deepest?.Depth ?? Slack))
                continue;
            deepest = contact;
            obstacle = candidate;
        }
        return deepest;
    }

    /// <summary>
    /// Floors and ceilings push straight up or down, so that a character doesn't slide down gentle slopes; walls push
    /// horizontally, so that it can't climb steep ones.
    /// </summary>
    private Vector3 PushOut(Penetration contact, Collider obstacle, in Capsule capsule, ref CollisionFlags touched)
    {
        Vector3 normal = contact.Normal;
        if (IsWalkable(normal))
        {
            touched |= CollisionFlags.Below;
            return Vector3.Up * (contact.Depth / normal.y);
        }
        if (IsWalkable(-normal))
        {
            touched |= CollisionFlags.Above;
            return Vector3.Up * (contact.Depth / normal.y);
        }
        if (FindStep(contact, obstacle, capsule) is { } lift)
        {
            touched |= CollisionFlags.Below;
            return Vector3.Up * lift;
        }
        touched |= CollisionFlags.Sides;
        var aside = new Vector3(normal.x, 0f, normal.z);
        return aside * (contact.Depth / aside.SqrMagnitude);
    }

    // Capped at 0.99: a level floor must count as ground at a limit of 0, and a wall's normal needs a horizontal part.
    private bool IsWalkable(Vector3 normal) => normal.y >= MathF.Min(Mathf.Cos(SlopeLimit * Mathf.Deg2Rad), 0.99f);

    /// <summary>How far to rise to get over the edge in the way; null when that is no step.</summary>
    private float? FindStep(Penetration contact, Collider obstacle, in Capsule capsule)
    {
        const float JustBehindEdge = 0.01f;
        Vector3 toEdge = contact.Point - capsule.A;
        toEdge.y = 0f;
        float distance = toEdge.Magnitude;
        Vector3 above = capsule.A + toEdge.Normalized * (distance + JustBehindEdge);
        above.y += StepOffset - capsule.Radius + Slack;
        if (obstacle.Raycast(new(above, Vector3.Down), StepOffset + Slack) is not { } top || !IsWalkable(top.Normal))
            return null;
        float overEdge = MathF.Sqrt(MathF.Max(0f, capsule.Radius * capsule.Radius - distance * distance));
        float lift = top.Point.y + overEdge - capsule.A.y;
        return lift > 0f ? lift : null;
    }

    private void TellHits()
    {
        for (int i = 0; i < hits.Count; i++)
            Contacts.Tell(SceneObject, hits[i], Hit);
    }
}
