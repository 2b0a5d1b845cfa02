using System.Numerics;
using SharpGLTF.Transforms;
using Pose = (Engine.Vector3 Place, Engine.Quaternion Turn, Engine.Vector3 Scale);

/// <summary>Converts from glTF's right-handed coordinates to ours by negating x.</summary>
internal static class Mirrored
{
    private const int Digits = 5;

    public static Engine.Vector3 Place(Vector3 place) => new(-place.X, place.Y, place.Z);

    public static Engine.Quaternion Turn(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);

    public static Engine.Vector3 Scale(Vector3 scale) => new(scale.X, scale.Y, scale.Z);

    /// <summary>Rounded: players on different systems compare their templates, and the last digits depend on the processor.</summary>
    public static Pose Pose(AffineTransform transform)
    {
        AffineTransform parts = transform.GetDecomposed();
        Engine.Quaternion turn = Turn(parts.Rotation);
        return (
            Round(Place(parts.Translation)),
            new(Round(turn.x), Round(turn.y), Round(turn.z), Round(turn.w)),
            Round(Scale(parts.Scale))
        );
    }

    public static Engine.Matrix4x4 Matrix(Matrix4x4 matrix)
    {
        Matrix4x4 mirror = Matrix4x4.CreateScale(-1f, 1f, 1f);
        return Engine.Matrix4x4.FromNumerics(mirror * matrix * mirror);
    }

    private static Engine.Vector3 Round(Engine.Vector3 value) => new(Round(value.x), Round(value.y), Round(value.z));

    /// <summary>Adding 0 turns -0 into 0, which is written differently.</summary>
    private static float Round(float value) => MathF.Round(value, Digits) + 0f;
}
