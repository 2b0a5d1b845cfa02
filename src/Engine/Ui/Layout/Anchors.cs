namespace Engine;

/// <summary>Anchors one edge of a widget at a distance from a point of another object.</summary>
[Data]
public sealed class AnchorSide
{
    /// <summary>The object to anchor to; null for the common <see cref="Anchors.Target"/>.</summary>
    public SceneObject? Target;

    /// <summary>0 is the target's left or lower edge, 1 the right or upper one.</summary>
    public float Relative;

    /// <summary>Further to the right or up, in units.</summary>
    public int Absolute;

    public void Set(SceneObject? target, float relative, int absolute)
    {
        Target = target;
        Relative = relative;
        Absolute = absolute;
    }
}

/// <summary>
/// Anchors a widget's edges to other objects: widgets, panels (the screen, or their clip region) or plain objects,
/// which count as points. With one anchored edge on an axis the widget moves; with two it is resized too.
/// </summary>
[Data]
public sealed class Anchors
{
    /// <summary>For all edges that name none of their own.</summary>
    public SceneObject? Target;

    public AnchorSide Left = new();
    public AnchorSide Right = new() { Relative = 1f };
    public AnchorSide Bottom = new();
    public AnchorSide Top = new() { Relative = 1f };

    private SceneObject? knownTarget;
    private IArea? knownArea;

    public bool IsUsed =>
        Target.IsAlive()
        || Left.Target.IsAlive()
        || Right.Target.IsAlive()
        || Bottom.Target.IsAlive()
        || Top.Target.IsAlive();

    /// <summary>Anchors all four edges to those of one object, at given distances.</summary>
    public void Set(SceneObject? target, int left, int bottom, int right, int top)
    {
        Target = target;
        Left.Set(null, 0f, left);
        Bottom.Set(null, 0f, bottom);
        Right.Set(null, 1f, right);
        Top.Set(null, 1f, top);
    }

    /// <summary>The object that an edge is anchored to; null for none.</summary>
    public SceneObject? TargetOf(AnchorSide side) => side.Target.OrNone() ?? Target.OrNone();

    /// <summary>
    /// The anchored rectangle, in the space of the widget's parent. An edge without an anchor keeps its place, or its
    /// distance from the opposite edge if that is anchored.
    /// </summary>
    internal Rect Apply(Transform? parent, Rect now)
    {
        (float left, float right) = Solve(parent, Left, Right, now.XMin, now.XMax, isAcross: true);
        (float bottom, float top) = Solve(parent, Bottom, Top, now.YMin, now.YMax, isAcross: false);
        return Rect.MinMax(left, bottom, right, top);
    }

    /// <summary>A hash of everything that the result of <see cref="Apply"/> depends on.</summary>
    internal int VersionFor(Transform? parent)
    {
        int version = VersionOf(parent, Target);
        version = Mix(version, VersionOf(parent, Left));
        version = Mix(version, VersionOf(parent, Right));
        version = Mix(version, VersionOf(parent, Bottom));
        return Mix(version, VersionOf(parent, Top));
    }

    private int VersionOf(Transform? parent, AnchorSide side)
    {
        int own = BitConverter.SingleToInt32Bits(side.Relative) + side.Absolute;
        return side.Target == null ? own : Mix(own, VersionOf(parent, side.Target));
    }

    private int VersionOf(Transform? parent, SceneObject? target)
    {
        if (!target.IsAlive())
            return 0;
        if (target != knownTarget || knownArea == null)
        {
            knownTarget = target;
            knownArea = target.GetComponent<IArea>();
        }
        int version = Mix(target.InstanceId, knownArea?.AreaVersion ?? 0);
        if (target.Transform == parent)
            return version; // The widget moves with its parent anyway, so the parent's position doesn't matter.
        return Mix(Mix(version, PlaceVersion(target.Transform)), PlaceVersion(parent));
    }

    private static int PlaceVersion(Transform? transform)
    {
        int version = 0;
        for (; transform != null; transform = transform.Parent)
            version = Mix(version, transform.LocalVersion);
        return version;
    }

    private static int Mix(int version, int part) => version * -1640531535 + part;

    private (float Low, float High) Solve(
        Transform? parent,
        AnchorSide lowSide,
        AnchorSide highSide,
        float low,
        float high,
        bool isAcross
    )
    {
        float? newLow = Edge(parent, lowSide, isAcross);
        float? newHigh = Edge(parent, highSide, isAcross);
        float size = high - low;
        return (newLow ?? newHigh - size ?? low, newHigh ?? newLow + size ?? high);
    }

    private float? Edge(Transform? parent, AnchorSide side, bool isAcross)
    {
        if (TargetOf(side) is not { } target)
            return null;
        Rect area = target.GetComponent<IArea>()?.Area ?? default;
        Vector2 low = area.Position;
        Vector2 high = low + area.Size;
        if (target.Transform != parent)
        {
            low = ToParent(target.Transform, parent, low);
            high = ToParent(target.Transform, parent, high);
        }
        return isAcross
            ? low.x + (high.x - low.x) * side.Relative + side.Absolute
            : low.y + (high.y - low.y) * side.Relative + side.Absolute;
    }

    private static Vector3 ToParent(Transform target, Transform? parent, Vector3 point)
    {
        Vector3 world = target.TransformPoint(point);
        return parent == null ? world : parent.InverseTransformPoint(world);
    }
}

/// <summary>An object with a rectangle, to whose edges others can be anchored.</summary>
internal interface IArea
{
    /// <summary>The widget's area, in the object's own space.</summary>
    Rect Area { get; }

    /// <summary>Grows with every change of <see cref="Area"/>.</summary>
    int AreaVersion { get; }
}
