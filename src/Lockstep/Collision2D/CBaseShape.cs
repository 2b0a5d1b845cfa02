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

/// <summary>An outline on the ground plane around an origin of its own; whoever tests it says where that stands.</summary>
public class CBaseShape
{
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
    /// <summary>A circle's radius; of other shapes, that of the circle around them however they are turned.</summary>
    public LFloat radius = radius;

    public override EShape2D TypeId => EShape2D.Circle;

    public override string ToString() => $"radius:{radius}";
}

public class CPolygon : CCircle
{
    /// <summary>Counter-clockwise; the last is joined to the first.</summary>
    public LVector2[] vertexes = [];
    public LFloat deg;

    public override EShape2D TypeId => EShape2D.Polygon;
}
