using Lockstep.Math;

namespace Lockstep.Collision2D;

public enum EShape2D
{
    Segment,
    Ray,
    Circle,
    AABB,
    OBB,
    Polygon,
    EnumCount,
}

/// <summary>A shape on the ground plane, around its own origin. Tests get its position separately.</summary>
public class CBaseShape
{
    // For the shape's owner; nothing here uses them.
    public int id;
    public LFloat high;

    public virtual EShape2D TypeId => EShape2D.EnumCount;
}

public class CSegment : CBaseShape
{
    public LVector2 pos1;
    public LVector2 pos2;

    public override EShape2D TypeId => EShape2D.Segment;
}

public class CRay : CBaseShape
{
    public LVector2 pos;
    public LVector2 dir;

    public override EShape2D TypeId => EShape2D.Ray;
}

public class CCircle(LFloat radius = default) : CBaseShape
{
    /// <summary>The radius of a circle; for other shapes, that of a circle around them in any rotation.</summary>
    public LFloat radius = radius;

    public override EShape2D TypeId => EShape2D.Circle;

    public override string ToString() => $"radius:{radius}";
}

public class CPolygon : CCircle
{
    /// <summary>Counter-clockwise; the last is joined to the first.</summary>
    public LVector2[] vertexes = [];
    public int vertexCount => vertexes.Length;
    public LFloat deg;

    public override EShape2D TypeId => EShape2D.Polygon;
}
