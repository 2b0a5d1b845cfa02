using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>Triangles with their bounds; there is no test with any other shape.</summary>
public class ColMesh : BaseShape
{
    public int verticesCount;
    public LVector3[] vertices = [];
    public LVector3[] triangles = [];
    public LVector3[] normal = [];
    public AABB bounds = new();
    public BoundSphere boundSphere;

    public override EColType ColType => EColType.ColMesh;

    public override BoundSphere GetBoundSphere() => boundSphere;

    public override bool TestWithShape(BaseShape shape) => shape.TestWith(this);
}
