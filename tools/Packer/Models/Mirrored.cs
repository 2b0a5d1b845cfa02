using System.Numerics;
using SharpGLTF.Transforms;
using Pose = (Engine.Vector3 Place, Engine.Quaternion Turn, Engine.Vector3 Scale);

/// <summary>From glTF's right-handed space into ours: x changes its sign.</summary>
internal static class Mirrored
{
    public static Engine.Vector3 Place(Vector3 place) => new(-place.X, place.Y, place.Z);

    public static Engine.Quaternion Turn(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);

    public static Engine.Vector3 Scale(Vector3 scale) => new(scale.X, scale.Y, scale.Z);

    public static Pose Pose(AffineTransform transform)
    {
        AffineTransform parts = transform.GetDecomposed();
        return (Place(parts.Translation), Turn(parts.Rotation), Scale(parts.Scale));
    }

    public static Engine.Matrix4x4 Matrix(Matrix4x4 matrix)
    {
        Matrix4x4 mirror = Matrix4x4.CreateScale(-1f, 1f, 1f);
        return Engine.Matrix4x4.FromNumerics(mirror * matrix * mirror);
    }
}
