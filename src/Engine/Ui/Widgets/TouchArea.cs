namespace Engine;

/// <summary>
/// The rectangle in which an object can be touched: its widget's, or one of its own. If several areas overlap, only the
/// one drawn last gets the touch.
/// </summary>
public sealed class TouchArea : Component
{
    /// <summary>Uses the widget's rectangle, even when that is resized.</summary>
    public bool FitsWidget { get; set; } = true;

    /// <summary>The rectangle's centre, in the object's own space.</summary>
    public Vector2 Center
    {
        get => Area.Center;
        set => center = value;
    }

    public Vector2 Size
    {
        get => Area.Size;
        set => size = value;
    }

    /// <summary>
    /// Something below that the area lets through to, such as what a lesson points at: a drag scrolls the list around it,
    /// and keys belong to it if it is a text field. Events still go to the area's own object, which may pass them on.
    /// </summary>
    public SceneObject? Behind { get; set; }

    private Vector2 center;
    private Vector2 size = new(100f, 100f);

    public Rect Area =>
        FitsWidget && SceneObject.GetComponent<Widget>() is { } widget ? widget.Area : new(center - size / 2f, size);

    internal Panel? Panel { get; set; }

    // Its place in the panel's drawing order.
    internal int Depth { get; set; }
    internal int TreeIndex { get; set; }

    protected internal override void OnEnabled() => NoteChange();

    protected internal override void OnDisabled() => NoteChange();

    /// <summary>Whether this one gets the touch where it overlaps another area of its panel.</summary>
    internal bool IsInFrontOf(TouchArea? other) =>
        other == null || Depth > other.Depth || Depth == other.Depth && TreeIndex > other.TreeIndex;

    /// <summary>Whether it takes touches now.</summary>
    internal bool IsOpen =>
        IsRunning && !IsDestroyed && SceneObject.GetComponent<Widget>() is not { FinalAlpha: <= Engine.Panel.MinAlpha };

    /// <summary>Whether a ray hits this area, regardless of other areas and clipping.</summary>
    internal bool IsTouchedBy(Ray ray) => IsOpen && MeetPlane(ray, Transform) is { } point && IsInside(point);

    /// <summary>Uses a small tolerance, so that there is no gap between two adjacent areas.</summary>
    private bool IsInside(Vector2 point)
    {
        const float Tolerance = 0.01f;
        Rect area = Area;
        return point.x > area.XMin - Tolerance
            && point.x < area.XMax + Tolerance
            && point.y > area.YMin - Tolerance
            && point.y < area.YMax + Tolerance;
    }

    /// <summary>The point where a ray crosses an object's plane, in its local space; null if it is parallel.</summary>
    internal static Vector2? MeetPlane(Ray ray, Transform transform)
    {
        Matrix4x4 toObject = transform.WorldToLocal;
        Vector3 start = toObject.TransformPoint(ray.Origin);
        Vector3 way = toObject.TransformVector(ray.Direction);
        if (way.z == 0f)
            return null;
        return start + way * (-start.z / way.z);
    }

    private void NoteChange()
    {
        if (!Panel.IsAlive())
            Panel = SceneObject.GetComponentInParent<Panel>();
        Panel?.NoteTreeChange();
    }
}
