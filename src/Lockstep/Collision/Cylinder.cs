using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>Has bounds, but no test with any other shape.</summary>
public class Cylinder : BaseShape
{
    public LVector3 a;
    public LVector3 b;
    public LFloat r;

    /// <summary>There is no type for cylinders, so this reports a capsule.</summary>
    public override EColType ColType => EColType.Capsule;

    public override BoundSphere GetBoundSphere() => new((a + b) * LFloat.half, (b - a).magnitude * LFloat.half + r);

    public override bool TestWithShape(BaseShape shape) => shape.TestWith(this);
}
