using Lockstep.Math;

// Searches for ground, and teleports to it.
public partial class KvCharacterMoveAgent
{
    private const int SafeAttempts = 10;
    private const int RoomAttempts = 10;

    private static readonly LVector3 rayHeight = LVector3.up * (LFloat)0.3f;
    private static readonly LFloat usualRayLength = 30;

    /// <summary>The height above the ground at which walls are searched; low ones reach it too.</summary>
    private static readonly LVector3 wallHeight = LVector3.up * LFloat.half;

    /// <summary>
    /// The part of a body that walls stop on a fast way. If it were all, who stands at a wall couldn't leap away.
    /// </summary>
    private static readonly LFloat solidPart = 0.8f;

    /// <summary>The height of a found point above the ground.</summary>
    private static readonly LFloat minHeight = LFloat.FromRaw(100);

    // After a fall the search for ground starts high above.
    private static readonly LFloat safeHeight = 100;
    private static readonly LFloat safeRayLength = 110;
    private static readonly LFloat safeRadius = 5;

    /// <summary>Jumps to a point, not to the ground below it; false if there is no ground, and then nothing happens.</summary>
    public virtual bool Teleport(LVector3 target)
    {
        if (!CalcValidPosition(target, out _))
            return false;
        TeleportSimple(target);
        return true;
    }

    /// <summary>Jumps to a point even without ground. In that case moves under way aren't stopped.</summary>
    public void TeleportAnyway(LVector3 target)
    {
        if (!Teleport(target))
            Appear(target);
    }

    public void TeleportSimple(LVector3 target)
    {
        Stop();
        Appear(target);
    }

    /// <summary>Brings a fallen character back to the ground, there or nearby; false if there is none.</summary>
    public bool TeleportSafe()
    {
        LVector3 above = Place.position + LVector3.up * safeHeight;
        if (
            !CalcValidPosition(above, safeRayLength, out LVector3 ground)
            && !CalcValidPosition(above, safeRadius, Place.forward, SafeAttempts, safeRayLength, out ground)
        )
            return false;
        Appear(ground);
        return true;
    }

    /// <summary>The ground below a point; false and zero if there is none.</summary>
    public static bool CalcValidPosition(LVector3 position, out LVector3 validPosition) =>
        CalcValidPosition(position + rayHeight, usualRayLength, out validPosition);

    public static bool CalcValidPosition(LVector3 position, LFloat rayLength, out LVector3 validPosition)
    {
        bool hits = KvPhysicsManager.instance.Raycast(
            position,
            LVector3.down * rayLength,
            out LVector3 ground,
            GameLayer.ID.Ground
        );
        validPosition = hits ? ground + LVector3.up * minHeight : LVector3.zero;
        return hits;
    }

    /// <summary>
    /// A place for a character at a distance from another one, in a random direction; false if there is no room.
    /// </summary>
    public static bool FindRoom(LVector3 other, LFloat distance, LFloat bodyRadius, out LVector3 place) =>
        CalcValidPosition(
            other,
            distance,
            MathHelper.LRandomForward(),
            RoomAttempts,
            usualRayLength,
            out place,
            ground => HasRoom(ground, other, bodyRadius)
        );

    /// <summary>Tries points around a centre, from a direction on, until one has ground below it.</summary>
    public static bool CalcValidPosition(
        LVector3 center,
        LFloat radius,
        LVector3 baseDir,
        int attemptCount,
        out LVector3 validPosition
    ) => CalcValidPosition(center, radius, baseDir, attemptCount, usualRayLength, out validPosition);

    /// <param name="extraCheck">Has to accept the ground too.</param>
    public static bool CalcValidPosition(
        LVector3 center,
        LFloat radius,
        LVector3 baseDir,
        int attemptCount,
        LFloat rayLength,
        out LVector3 validPosition,
        Predicate<LVector3>? extraCheck = null
    )
    {
        for (int i = 0; i < attemptCount; i++)
        {
            LVector3 way = baseDir.RotateByUp((LFloat)360 / attemptCount * i);
            bool hits = CalcValidPosition(center + way * radius, rayLength, out validPosition);
            if (hits && extraCheck?.Invoke(validPosition) != false)
                return true;
        }
        validPosition = LVector3.zero;
        return false;
    }

    /// <summary>
    /// Whether a character can appear at a place near another one: no wall is there, nor between them. So nobody gets out
    /// of a battle's walls.
    /// </summary>
    public static bool HasRoom(LVector3 place, LVector3 other, LFloat bodyRadius) =>
        !IsWallBetween(other, place, bodyRadius) && !IsWallWithin(place, place, bodyRadius);

    /// <summary>
    /// Whether a wall keeps a body from getting straight from one point to another. A fence does so, too, but nobody is
    /// stopped by what he just brushes past.
    /// </summary>
    public static bool IsWallBetween(LVector3 from, LVector3 to, LFloat bodyRadius) =>
        IsWallWithin(from, to, bodyRadius * solidPart);

    /// <summary>Whether a body can walk straight from one point to another.</summary>
    public static bool HasWay(LVector3 from, LVector3 to, LFloat bodyRadius) => !IsWallWithin(from, to, bodyRadius);

    private static bool IsWallWithin(LVector3 from, LVector3 to, LFloat radius) =>
        KvPhysicsManager.instance.collisionSystem.TouchesWall(from + wallHeight, to + wallHeight, radius);

    private void Appear(LVector3 target)
    {
        Transform.Position = target.ToVector3();
        Place.position = target;
    }
}
