namespace Lockstep.Math;

/// <summary>A document of motion curves. The field names are the keys of its JSON text.</summary>
public class LCurveItems
{
    public LCurveItem[]? curveItems;
}

/// <summary>The movement of a character during an animation of that name.</summary>
public class LCurveItem
{
    public string? id;
    public LPoint[]? points;
}

/// <summary>One position of a curve.</summary>
public class LPoint
{
    public LFloat x;
    public LFloat y;
    public LFloat z;

    public LVector3 ToLVector3() => new(x, y, z);
}
