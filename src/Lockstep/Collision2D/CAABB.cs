using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>A box along the axes of the world.</summary>
public class CAABB : CCircle
{
    /// <summary>Half the extent along each axis.</summary>
    public LVector2 size;

    public CAABB() { }

    public CAABB(LVector2 size)
        : base(size.magnitude) => this.size = size;

    public override EShape2D TypeId => EShape2D.AABB;

    /// <summary>The corners counter-clockwise, along the box's own axes.</summary>
    public LVector2[] vertexes => [-size, new(size.x, -size.y), size, new(-size.x, size.y)];
    public int vertexCount => 4;

    /// <summary>The outward directions of the edges, from the one between the first two corners on.</summary>
    public LVector2[] normals => [LVector2.down, LVector2.right, LVector2.up, LVector2.left];

    public override string ToString() => $"{base.ToString()} size:{size}";
}
