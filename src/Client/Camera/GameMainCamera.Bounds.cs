using Engine;

// The area in which the camera may move. When the target leaves it, the camera waits at the edge.
public partial class GameMainCamera
{
    private CameraBonus? cameraBonus;
    private bool inHorizontalBonus = true;
    private bool inVerticalBonus = true;

    // The coordinate at which the target left the area; 0 while it is inside.
    private float cachedPosX;
    private float cachedPosZ;
    private Vector3 lastCamPos;

    /// <summary>Whether a point is between the area's left and right edge. Always true without an area.</summary>
    public bool IsInHorizontal(Vector3 P) =>
        cameraBonus.OrNone()?.bonuCorners is not [var leftUp, var rightUp, var rightDown, var leftDown]
        || IsBetween(P, leftDown, leftUp, rightUp, rightDown);

    /// <summary>Whether a point is between the area's upper and lower edge. Always true without an area.</summary>
    public bool IsInVertical(Vector3 P) =>
        cameraBonus.OrNone()?.bonuCorners is not [var leftUp, var rightUp, var rightDown, var leftDown]
        || IsBetween(P, leftUp, rightUp, rightDown, leftDown);

    /// <summary>Moves the camera by an offset.</summary>
    /// <param name="moveBonus">Whether the area moves along; only with <see cref="Space.Self"/>.</param>
    public void MoveDirectly(Vector3 deltaMove, Space relativeTo, bool moveBonus)
    {
        if (camera?.Transform is not { } place)
            return;
        if (relativeTo == Space.Self)
            MoveAlongOwnAxes(place, place.TransformDirection(deltaMove), moveBonus);
        else
            MoveInside(place, place.Position + deltaMove);
        lastCamPos = place.Position;
    }

    private void MoveAlongOwnAxes(Transform place, Vector3 way, bool moveBonus)
    {
        Vector3 end = place.Position + way;
        if (cameraBonus.OrNone() is { } bonus)
        {
            if (end.y > bonus.yMax || end.y < bonus.yMin)
                return;
            if (moveBonus)
                bonus.bonuCorners = [.. bonus.bonuCorners.Select(corner => (corner + way).ClearY())];
        }
        place.Position = end;
    }

    private void MoveInside(Transform place, Vector3 end)
    {
        CalculateMoveBonus(end);
        if (!inHorizontalBonus)
            end.x = lastCamPos.x;
        if (!inVerticalBonus)
            end.z = lastCamPos.z;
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

    /// <summary>Whether a point is between the lines one-two and three-four. Points on a line are outside.</summary>
    private static bool IsBetween(Vector3 point, Vector3 one, Vector3 two, Vector3 three, Vector3 four)
    {
        point = point.ClearY();
        return Vector3.Dot(Vector3.Cross(one - two, one - point), Vector3.Cross(three - four, three - point)) > 0f;
    }
}
