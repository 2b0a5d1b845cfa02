using Lockstep.Math;

namespace Lockstep.Collision;

// Shapes that only hold data: there are no collision tests for them.

public class Triangle : BaseShape
{
    public LVector3 a;
    public LVector3 b;
    public LVector3 c;
    public LVector3 n;
    public LFloat d;

    public override EColType ColType => EColType.Triangle;
}

/// <summary>A rectangle in space, with any rotation.</summary>
public class Rect : BaseShape
{
    public LVector3 c;
    public LAxis2D u;

    /// <summary>Half the size along each axis.</summary>
    public LVector2 e;

    public override EColType ColType => EColType.Rect;
}

public class Segment(LVector3 b, LVector3 e) : BaseShape
{
    public LVector3 b = b;
    public LVector3 e = e;

    public override EColType ColType => EColType.Segment;
}

public class Polygon : BaseShape
{
    public override EColType ColType => EColType.Polygon;
}

/// <summary>The corners of a box, without the shape.</summary>
public class SAABB
{
    public LVector3 min;
    public LVector3 max;
}
