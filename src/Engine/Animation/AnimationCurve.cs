namespace Engine;

/// <summary>A smooth line through keys, flat before the first and after the last.</summary>
[Data]
public sealed class AnimationCurve
{
    public AnimationCurve() { }

    public AnimationCurve(params CurveKey[] keys) => Keys = keys;

    /// <summary>The points of the curve, by rising time.</summary>
    public CurveKey[] Keys { get; set; } = [];

    public static AnimationCurve Linear(float fromTime, float fromValue, float toTime, float toValue)
    {
        float slope = toTime == fromTime ? 0f : (toValue - fromValue) / (toTime - fromTime);
        return new(new CurveKey(fromTime, fromValue, slope, slope), new CurveKey(toTime, toValue, slope, slope));
    }

    public float Evaluate(float time)
    {
        CurveKey[] keys = Keys;
        if (keys.Length == 0)
            return 0f;
        if (!(time > keys[0].Time))
            return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
                return Between(keys[i - 1], keys[i], time);
        }
        return keys[^1].Value;
    }

    private static float Between(in CurveKey from, in CurveKey to, float time)
    {
        float length = to.Time - from.Time;
        float t = (time - from.Time) / length;
        float rest = 1f - t;
        return rest * rest * ((1f + 2f * t) * from.Value + t * length * from.OutSlope)
            + t * t * ((3f - 2f * t) * to.Value - rest * length * to.InSlope);
    }
}

/// <summary>A point of a curve and how steeply the curve comes and goes there, in value per time.</summary>
public record struct CurveKey(float Time, float Value, float InSlope = 0f, float OutSlope = 0f);
