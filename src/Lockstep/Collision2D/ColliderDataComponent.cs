using Engine;
using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>A collider as it is authored: a circle if it has a radius, otherwise a box.</summary>
[Data]
public class ColliderData
{
    public LFloat y;
    public LVector2 pos;
    public LFloat high;
    public LFloat radius;

    /// <summary>The whole size.</summary>
    public LVector2 size;
    public LVector2 up;
    public LFloat deg;
    public bool isTrigger;
    public bool isStatic;
}

public class ColliderDataComponent : Component
{
    public ColliderData? colliderData;
}
