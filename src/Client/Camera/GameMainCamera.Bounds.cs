using Engine;

// The area in which the camera may move. It applies to the target while the camera follows one: when the target leaves
// the area, the camera waits at the edge. While the player moves the camera, it applies to the camera itself.
public partial class GameMainCamera
{
    private CameraBonus? cameraBonus;
    private bool inHorizontalBonus = true;
    private bool inVerticalBonus = true;

    // The coordinate at which the target left the area; 0 while it is inside.
    private float cachedPosX;
    private float cachedPosZ;

    /// <summary>Whether a point is between the area's left and right edge. Always true without an area.</summary>
    public bool IsInHorizontal(Vector3 P) => DepthInArea(P).x > 0f;

    /// <summary>Whether a point is between the area's upper and lower edge. Always true without an area.</summary>
    public bool IsInVertical(Vector3 P) => DepthInArea(P).y > 0f;

    /// <summary>Moves the camera by an offset.</summary>
    /// <param name="moveBonus">Whether the area moves along; only with <see cref="Space.Self"/>.</param>
    public void MoveDirectly(Vector3 deltaMove, Space relativeTo, bool moveBonus)
    {
        // A flight positions the camera in each frame, so only the area would stay moved.
        if (isFreeMoveMode || camera?.Transform is not { } place)
            return;
        if (relativeTo == Space.Self)
            MoveAlongOwnAxes(place, place.TransformDirection(deltaMove), moveBonus);
        else
            MoveInside(place, place.Position + deltaMove);
    }

    /// <summary>Places the area for the target, or at the camera's offset from it for the camera itself.</summary>
    private void PlaceArea(bool isFollowing)
    {
        ForgetEdge();
        if (cameraBonus.OrNone() is not { } bonus)
            return;
        bonus.ResetBonus();
        if (!isFollowing)
            Shift(bonus, FollowPose.Offset);
    }

    private void ForgetEdge() => cachedPosX = cachedPosZ = 0f;

    private static void Shift(CameraBonus bonus, Vector3 way) =>
        bonus.bonuCorners = [.. bonus.bonuCorners.Select(corner => (corner + way).ClearY())];

    private void MoveAlongOwnAxes(Transform place, Vector3 way, bool moveBonus)
    {
        Vector3 end = place.Position + way;
        if (cameraBonus.OrNone() is { } bonus)
        {
            if (end.y > bonus.yMax || end.y < bonus.yMin)
                return;
            if (moveBonus)
                Shift(bonus, way);
        }
        place.Position = end;
    }

    /// <summary>Leaves out the axes on which the step would leave the area, or lead further away from it.</summary>
    private void MoveInside(Transform place, Vector3 end)
    {
        Vector3 start = place.Position;
        Vector2 before = DepthInArea(start);
        Vector2 after = DepthInArea(end);
        if (after.x <= MathF.Min(before.x, 0f))
            end.x = start.x;
        if (after.y <= MathF.Min(before.y, 0f))
            end.z = start.z;
        place.Position = end;
    }

    private void CalculateMoveBonus(Vector3 point)
    {
        inVerticalBonus = IsInVertical(point);
        inHorizontalBonus = IsInHorizontal(point);
        cachedPosX = Remember(inHorizontalBonus, cachedPosX, point.x);
        cachedPosZ = Remember(inVerticalBonus, cachedPosZ, point.z);

        static float Remember(bool isInside, float known, float now) =>
            isInside ? 0f
            : known != 0f ? known
            : now;
    }

    private Vector3 KeepInside(Vector3 place) =>
        new(inHorizontalBonus ? place.x : cachedPosX, place.y, inVerticalBonus ? place.z : cachedPosZ);

    private void SetCameraBonusByObj(SceneObject item)
    {
        if (item.GetComponent<CameraBonus>() is not { Enabled: true } bonus)
            return;
        cameraBonus = bonus;
        bonus.ResetBonus();
    }

    /// <summary>
    /// Whether a point is inside the area: x for the left and right edge, y for the upper and lower one. Positive between
    /// them, 0 on one, and the lower the further away outside. Infinite without an area.
    /// </summary>
    private Vector2 DepthInArea(Vector3 point) =>
        cameraBonus.OrNone()?.bonuCorners is [var leftUp, var rightUp, var rightDown, var leftDown]
            ? new(
                DepthBetween(point, leftDown, leftUp, rightUp, rightDown),
                DepthBetween(point, leftUp, rightUp, rightDown, leftDown)
            )
            : new(float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>Positive between the lines one-two and three-four.</summary>
    private static float DepthBetween(Vector3 point, Vector3 one, Vector3 two, Vector3 three, Vector3 four)
    {
        point = point.ClearY();
        return Vector3.Dot(Vector3.Cross(one - two, one - point), Vector3.Cross(three - four, three - point));
    }
}
