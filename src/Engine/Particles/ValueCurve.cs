namespace Engine;

public enum ValueCurveMode
{
    Constant,
    TwoConstants,
    Curve,
    TwoCurves,
}

/// <summary>
/// A number that particles are given: always the same, anything between two, or by a curve over the effect's duration,
/// or anything between two curves. In files: 2, [1, 3], or in braces.
/// </summary>
public record struct ValueCurve(float Low, float High, AnimationCurve? Curve = null, AnimationCurve? LowCurve = null)
{
    public ValueCurve(AnimationCurve curve, AnimationCurve? lowCurve = null)
        : this(0f, 0f, curve, lowCurve) { }

    public readonly ValueCurveMode Mode =>
        Curve != null
            ? LowCurve != null
                ? ValueCurveMode.TwoCurves
                : ValueCurveMode.Curve
            : Low == High
                ? ValueCurveMode.Constant
                : ValueCurveMode.TwoConstants;

    public static implicit operator ValueCurve(float constant) => new(constant, constant);

    /// <param name="progress">Of the effect's duration, 0 to 1.</param>
    /// <param name="chance">A random number: 0 gives the lower bound, 1 the upper one.</param>
    public readonly float Evaluate(float progress, float chance)
    {
        if (Curve == null)
            return Low + (High - Low) * chance;
        float high = Curve.Evaluate(progress);
        return LowCurve == null ? high : Mathf.Lerp(LowCurve.Evaluate(progress), high, chance);
    }
}
