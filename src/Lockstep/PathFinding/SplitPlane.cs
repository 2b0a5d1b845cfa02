using Lockstep.Math;

namespace Lockstep.PathFinding;

public enum ESplitType
{
    Left = 0,
    Right = 1,

    /// <summary>The piece lies on the line, or on both sides of it.</summary>
    OnPlane = 2,
}

/// <summary>A directed line that divides the ground.</summary>
public readonly struct SplitPlane(LVector2 a, LVector2 b)
{
    public readonly LVector2 a = a;
    public readonly LVector2 b = b;

    public LVector2 dir => b - a;

    /// <summary>Positive on the left of the line. Points very near the line count as on it.</summary>
    public LFloat SideOf(LVector2 point) => LVector2.Cross(dir, point - a);

    public static ESplitType ClassifyPointToPlane(SplitPlane plane, LVector2 vertex) =>
        LMath.Sign(plane.SideOf(vertex)) switch
        {
            0 => ESplitType.OnPlane,
            < 0 => ESplitType.Right,
            _ => ESplitType.Left,
        };

    /// <summary>A triangle that only touches the line lies on one side; one without area on the line is left.</summary>
    public static ESplitType GetSplitResult(SplitPlane plane, TriRef tri)
    {
        LFloat a = plane.SideOf(tri.a);
        LFloat b = plane.SideOf(tri.b);
        LFloat c = plane.SideOf(tri.c);
        if (a >= 0 && b >= 0 && c >= 0)
            return ESplitType.Left;
        return a <= 0 && b <= 0 && c <= 0 ? ESplitType.Right : ESplitType.OnPlane;
    }

    /// <summary>The intersection of the lines p0-p1 and p2-p3; p0 if they are parallel.</summary>
    public static LVector2 GetIntersectPoint(LVector2 p0, LVector2 p1, LVector2 p2, LVector2 p3)
    {
        LFloat t = LVector2.Cross(p2 - p0, p3 - p2) / LVector2.Cross(p1 - p0, p3 - p2);
        return p0 + (p1 - p0) * t;
    }
}
