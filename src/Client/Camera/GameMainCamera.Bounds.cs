using Engine;

// Where the camera may be. When somebody leaves that area, it waits at the edge.
public partial class GameMainCamera
{
    private CameraBonus? cameraBonus;
    private bool inHorizontalBonus = true;
    private bool inVerticalBonus = true;

    // Where somebody was first seen outside; 0 for nobody.
    private float cachedPosX;
    private float cachedPosZ;
    private Vector3 lastCamPos;

    /// <summary>Whether the picture shows a place between its left and right edge.</summary>
    public bool IsInHorizontal(Vector3 P) =>
        cameraBonus.OrNone()?.bonuCorners is not [var leftUp, var rightUp, var rightDown, var leftDown]
        || IsBetween(P, leftDown, leftUp, rightUp, rightDown);

    /// <summary>Whether the picture shows a place between its upper and lower edge.</summary>
    public bool IsInVertical(Vector3 P) =>
        cameraBonus.OrNone()?.bonuCorners is not [var leftUp, var rightUp, var rightDown, var leftDown]
        || IsBetween(P, leftUp, rightUp, rightDown, leftDown);

    /// <summary>Moves the camera by hand.</summary>
    /// <param name="moveBonus">The area comes along, when the way is along the camera's own axes.</param>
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

    /// <summary>Between the lines from one to two and from three to four; on a line is outside.</summary>
    private static bool IsBetween(Vector3 point, Vector3 one, Vector3 two, Vector3 three, Vector3 four)
    {
        point = point.ClearY();
        return Vector3.Dot(Vector3.Cross(one - two, one - point), Vector3.Cross(three - four, three - point)) > 0f;
    }
}
