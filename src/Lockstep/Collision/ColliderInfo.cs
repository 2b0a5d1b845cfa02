using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>A shape as it is authored, in its object's space.</summary>
public struct ColliderInfo
{
    public LVector3 center;
    public LFloat radius;

    /// <summary>The whole size of a box.</summary>
    public LVector3 size;

    /// <summary>The height of a capsule, with its round ends.</summary>
    public LFloat height;

    /// <summary>A sphere, a capsule, or a box that turns with its object or not.</summary>
    public EColType colType;
}

/// <summary>The place of one of several shapes on their object.</summary>
public struct ColliderLocalInfo(LVector3 offset, LVector3 rotation)
{
    public static readonly ColliderLocalInfo identity = default;

    public LVector3 offset = offset;
    public LVector3 rotation = rotation;
}
