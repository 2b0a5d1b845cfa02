using Engine;
using Lockstep.Math;

/// <summary>Mathematical helpers. All random values come from the simulation's seeded generator.</summary>
public static class MathHelper
{
    private const int LargestDraw = 10000;

    /// <summary>Whether two numbers lie further apart than that.</summary>
    public static bool Diff(float a, float b, float epsilon) => MathF.Abs(a - b) > epsilon;

    public static double Clamp(double v, double min, double max) =>
        v < min ? min
        : v > max ? max
        : v;

    public static double Max(double v1, double v2) => v1 < v2 ? v2 : v1;

    public static int FloorToInt(double v) => (int)Math.Floor(v);

    public static int CeilToInt(double v) => (int)Math.Ceiling(v);

    public static LQuaternion LRandomRatationByUp() => LQuaternion.AngleAxis(RandomAngle(), LVector3.up);

    public static LVector3 LRandomForward() => LRandomRatationByUp() * LVector3.forward;

    public static Quaternion RandomRatationByUp() => Quaternion.AngleAxis(RandomAngle().ToFloat(), Vector3.Up);

    public static Vector3 RandomForward() => RandomRatationByUp() * Vector3.Forward;

    private static LFloat RandomAngle() => SimulationRandom.Range(LFloat.zero, LFloat.f360);

    public static float RandomRatio(float max) => (float)SimulationRandom.Range(0, LargestDraw) / LargestDraw * max;

    /// <summary>True with the given probability. A ratio of zero or less uses up no number.</summary>
    public static bool TestRatio(float ratio) => !(ratio <= 0f) && RandomRatio(1f) < ratio;

    public static float CosDegree(float degree) => Mathf.Cos(degree * Mathf.Deg2Rad);

    /// <summary>As coarse as <see cref="LMath.Deg2Rad"/>: the cosine of 90 is -0.0034 to every client.</summary>
    public static LFloat CosDegree(LFloat degree) => LMath.Cos(degree * LMath.Deg2Rad);
}
