namespace Engine;

/// <summary>
/// Where an object takes touches: over its widget, or, without one, over a rectangle of its own. Of two areas under a
/// finger the one drawn later gets it, and nothing goes through.
/// </summary>
public sealed class TouchArea : Component
{
    /// <summary>Always covers the widget, whatever its size becomes.</summary>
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

    /// <summary>Whether a touch would get through to it, as far as it alone is concerned.</summary>
    internal bool IsTouchedBy(Ray ray)
    {
        if (!IsRunning || IsDestroyed)
            return false;
        if (SceneObject.GetComponent<Widget>() is { } widget && widget.FinalAlpha <= Engine.Panel.MinAlpha)
            return false;
        return MeetPlane(ray, Transform) is { } point && IsInside(point);
    }

    /// <summary>Generous by a hair, so that no finger slips through between two areas side by side.</summary>
    private bool IsInside(Vector2 point)
    {
        const float Tolerance = 0.01f;
        Rect area = Area;
        return point.x > area.XMin - Tolerance
            && point.x < area.XMax + Tolerance
            && point.y > area.YMin - Tolerance
            && point.y < area.YMax + Tolerance;
    }

    /// <summary>Where a ray goes through an object's own plane.</summary>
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
