using Engine;

// Searches for ground, and teleports to it.
public partial class CharacterMoveAgent
{
    private const float RayLength = 30f;

    /// <summary>The height of a found point above the ground.</summary>
    private const float MinHeight = 0.1f;

    // After a fall the search for ground starts high above.
    private const float SafeHeight = 100f;
    private const float SafeRayLength = 110f;
    private const float SafeRadius = 5f;
    private const int SafeAttempts = 10;

    private static readonly Vector3 rayHeight = Vector3.Up * 3f;

    private readonly List<RayHit> hits = [];

    /// <summary>Jumps to the ground below a point; false if there is none, and then nothing happens.</summary>
    public virtual bool Teleport(Vector3 target)
    {
        if (!CalcValidPosition(target, out Vector3 ground))
            return false;
        TeleportSimple(ground);
        return true;
    }

    /// <summary>Jumps to a point even without ground. In that case moves under way aren't stopped.</summary>
    public void TeleportAnyway(Vector3 target)
    {
        if (!Teleport(target))
            Transform.Position = target;
    }

    public void TeleportSimple(Vector3 target)
    {
        Stop();
        Transform.Position = target;
    }

    /// <summary>Brings a fallen object back to the ground, there or nearby; false if there is none.</summary>
    public bool TeleportSafe()
    {
        Vector3 above = Transform.Position + Vector3.Up * SafeHeight;
        if (
            !CalcValidPosition(above, SafeRayLength, out Vector3 ground)
            && !CalcValidPosition(above, SafeRadius, Transform.Forward, SafeAttempts, SafeRayLength, out ground)
        )
            return false;
        Transform.Position = ground;
        return true;
    }

    /// <summary>The ground below a point; false and zero if there is none.</summary>
    public bool CalcValidPosition(Vector3 position, out Vector3 valid) =>
        CalcValidPosition(position + rayHeight, RayLength, out valid);

    public bool CalcValidPosition(Vector3 position, float rayLength, out Vector3 valid)
    {
        World.Physics.RaycastAll(new(position, Vector3.Down), hits, rayLength, groundMask);
        foreach (RayHit hit in hits)
        {
            // Skips the object's own colliders.
            if (hit.Collider.Transform.IsChildOf(Transform))
                continue;
            valid = hit.Point + Vector3.Up * MinHeight;
            return true;
        }
        valid = Vector3.Zero;
        return false;
    }

    /// <summary>Tries points around a centre, from a direction on, until one has ground below it.</summary>
    public bool CalcValidPosition(Vector3 center, float radius, Vector3 baseDir, int attemptCount, out Vector3 valid) =>
        CalcValidPosition(center, radius, baseDir, attemptCount, RayLength, out valid);

    /// <param name="extraCheck">Has to accept the ground too.</param>
    public bool CalcValidPosition(
        Vector3 center,
        float radius,
        Vector3 baseDir,
        int attemptCount,
        float rayLength,
        out Vector3 valid,
        Predicate<Vector3>? extraCheck = null
    )
    {
        for (int i = 0; i < attemptCount; i++)
        {
            Vector3 way = Quaternion.AngleAxis(360f / attemptCount * i, Vector3.Up) * baseDir;
            if (CalcValidPosition(center + way * radius, rayLength, out valid) && extraCheck?.Invoke(valid) != false)
                return true;
        }
        valid = Vector3.Zero;
        return false;
    }
}
