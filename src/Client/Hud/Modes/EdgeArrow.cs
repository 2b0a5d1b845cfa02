using Engine;

/// <summary>An arrow from the local player to a target that is off the screen or covered.</summary>
public sealed class EdgeArrow(SceneObject arrow)
{
    /// <summary>A target nearer to the edge than this, in pixels, counts as off the screen.</summary>
    private const float Margin = 50f;

    /// <summary>The size of an arrow, in units of its panel.</summary>
    private const float Breadth = 52f;

    /// <summary>
    /// The margins that keep the arrow away from other displays at the edge and from the controls at the sides. They
    /// are shares of the screen's size, since the controls grow with it.
    /// </summary>
    private static readonly Vector2 inset = new(0.29f, 0.15f);

    /// <summary>The direction of the arrow's sprite.</summary>
    private static readonly Vector3 baseDir = Vector3.Up;

    private Vector3 Spot => arrow.Transform.LocalPosition;

    public void Show(bool isShown) => arrow.SetActive(isShown);

    public void Destroy() => arrow.Destroy();

    public void PointTo(Player? from, Vector3 target) => Show(Aim(from, target));

    /// <summary>Whether this arrow is shown where the other one would be.</summary>
    public bool Covers(EdgeArrow other) => arrow.ActiveSelf && Vector3.Distance(Spot, other.Spot) < Breadth;

    /// <summary>Places the arrow, unless the target is in sight: then it returns false.</summary>
    /// <param name="isCovered">Whether something hides a pixel within the screen.</param>
    public bool Aim(Player? from, Vector3 target, Func<Vector2, bool>? isCovered = null)
    {
        if (!from.IsAlive() || GameMainCamera.Instance.camera is not { } camera)
            return false;
        Vector2 size = arrow.World.Ui.ScreenSize;
        Vector3 place = camera.WorldToScreen(target);
        bool isSeen =
            place.z > 0f
            && place.x > Margin
            && place.x < size.x - Margin
            && place.y > Margin
            && place.y < size.y - Margin
            && isCovered?.Invoke((Vector2)place) != true;
        if (isSeen)
            return false;
        // Uses a point one unit from the player, since a target behind the camera has no valid screen position.
        Vector3 start = from.Transform.Position;
        Vector3 step = start + (target - start).Normalized;
        Place(camera.WorldToScreen(start), camera.WorldToScreen(step), size);
        return true;
    }

    /// <summary>
    /// Places the arrow on a circle around the player, as wide as the screen, but within the margins.
    /// </summary>
    private void Place(Vector3 from, Vector3 target, Vector2 size)
    {
        Vector3 way = new Vector3(target.x - from.x, target.y - from.y, 0f).Normalized;
        Transform transform = arrow.Transform;
        transform.Rotation = Quaternion.FromTo(baseDir, way);
        transform.Find("Icon")?.Rotation = Quaternion.Identity;
        if (arrow.World.Ui.FindUiCamera(arrow.Layer)?.Camera is not { } uiCamera)
            return;
        float distance = MathF.Min(
            size.x / 2f,
            MathF.Min(Reach(from.x, way.x, size.x, inset.x * size.x), Reach(from.y, way.y, size.y, inset.y * size.y))
        );
        transform.Position = uiCamera.ScreenToWorld(from + way * distance);
        transform.LocalPosition = transform.LocalPosition with { z = 0f };
    }

    /// <summary>The distance to the margin along one axis.</summary>
    private static float Reach(float from, float way, float size, float inset) =>
        way == 0f ? float.MaxValue : MathF.Max(0f, ((way > 0f ? size - inset : inset) - from) / way);
}
