using System.Runtime.CompilerServices;

namespace Engine;

// Sine, power and the like, for all that packs contain or a fight depends on. Those of .NET call the system's C library:
// their last bits differ between systems, and even between versions of one. These use exactly defined operations only, in
// double precision, and round once at the end.
public static partial class Mathf
{
    private const double HalfPi = System.Math.PI / 2;

    /// <summary>The first digits of π/2, few enough for exact products, and what they lack.</summary>
    private const float HalfPiStart = MathF.PI / 2f;
    private const double HalfPiRest = -4.3711390001862426e-8;

    /// <summary>Angles above are inexact: no two floats there lie in the same turn.</summary>
    private const double LargestAngle = 1e9;

    private const double Ln2 = 0.6931471805599453;

    /// <summary>Of e, beyond any float.</summary>
    private const double LargestPower = 200;

    /// <summary>The arc tangents of 0, 1/4, 1/2, 3/4 and 1.</summary>
    private static readonly double[] arcTangents =
    [
        0,
        0.24497866312686414,
        0.4636476090008061,
        0.6435011087932844,
        0.7853981633974483,
    ];

    public static float Sin(float angle) => (float)Turn(angle).Sin;

    public static float Cos(float angle) => (float)Turn(angle).Cos;

    public static float Tan(float angle)
    {
        (double sin, double cos) = Turn(angle);
        return (float)(sin / cos);
    }

    public static (float Sin, float Cos) SinCos(float angle)
    {
        (double sin, double cos) = Turn(angle);
        return ((float)sin, (float)cos);
    }

    public static float Asin(float sin) => (float)AngleOf(sin, OtherSide(sin));

    public static float Acos(float cos) => (float)AngleOf(OtherSide(cos), cos);

    /// <summary>The angle of the point (x, y), from the x axis towards the y axis.</summary>
    public static float Atan2(float y, float x) => (float)AngleOf(y, x);

    public static float Exp(float power) => (float)PowerOfE(power);

    /// <summary>The natural logarithm.</summary>
    public static float Log(float value) => value < 0f ? float.NaN : (float)LogOf(value);

    public static float Pow(float value, float power)
    {
        if (power == 0f || value == 1f)
            return 1f;
        double size = PowerOfE(power * LogOf(MathF.Abs(value)));
        if (value < 0f && power % 2f != 0f)
            size = power % 1f == 0f ? -size : double.NaN;
        return (float)size;
    }

    public static float Tanh(float value)
    {
        if (MathF.Abs(value) < 1e-4f) // Where the function is straight, a difference of growths would lose digits.
            return value;
        double growth = PowerOfE(2.0 * value);
        return (float)((growth - 1) / (growth + 1));
    }

    private static (double Sin, double Cos) Turn(double angle)
    {
        if (System.Math.Abs(angle) > LargestAngle)
            angle %= System.Math.Tau;
        double quarters = System.Math.Round(angle / HalfPi);
        double rest = angle - quarters * HalfPiStart - quarters * HalfPiRest;
        double x = rest * rest;
        double sin =
            rest * Sum(x, 1, -1.0 / 6, 1.0 / 120, -1.0 / 5040, 1.0 / 362880, -1.0 / 39916800, 1.0 / 6227020800);
        double cos = Sum(x, 1, -1.0 / 2, 1.0 / 24, -1.0 / 720, 1.0 / 40320, -1.0 / 3628800, 1.0 / 479001600);
        return ((int)quarters & 3) switch
        {
            0 => (sin, cos),
            1 => (cos, -sin),
            2 => (-sin, -cos),
            _ => (-cos, sin),
        };
    }

    /// <summary>The second short side of a triangle whose longest side is 1.</summary>
    private static double OtherSide(double side) => System.Math.Sqrt((1 - side) * (1 + side));

    private static double AngleOf(double y, double x)
    {
        (double up, double along) = (System.Math.Abs(y), System.Math.Abs(x));
        (double small, double large) = up < along ? (up, along) : (along, up);
        double slope = small == large ? System.Math.Sign(large) : small / large;
        int quarters = (int)System.Math.Round(slope * 4);
        double known = quarters / 4.0;
        double rest = (slope - known) / (1 + slope * known);
        double angle =
            arcTangents[quarters]
            + rest * Sum(rest * rest, 1, -1.0 / 3, 1.0 / 5, -1.0 / 7, 1.0 / 9, -1.0 / 11, 1.0 / 13);
        if (up > along)
            angle = HalfPi - angle;
        if (double.IsNegative(x))
            angle = System.Math.PI - angle;
        return System.Math.CopySign(angle, y);
    }

    private static double PowerOfE(double power)
    {
        power = System.Math.Clamp(power, -LargestPower, LargestPower);
        double doublings = System.Math.Round(power / Ln2);
        double eighth = (power - doublings * Ln2) / 8;
        double growth = Sum(eighth, 1, 1, 1.0 / 2, 1.0 / 6, 1.0 / 24, 1.0 / 120, 1.0 / 720);
        growth *= growth;
        growth *= growth;
        return System.Math.ScaleB(growth * growth, (int)doublings);
    }

    /// <param name="value">0 or more.</param>
    private static double LogOf(double value)
    {
        if (value == 0)
            return double.NegativeInfinity;
        if (!double.IsFinite(value))
            return value;
        int doublings = System.Math.ILogB(value * 1.5);
        double rest = System.Math.ScaleB(value, -doublings);
        double x = (rest - 1) / (rest + 1);
        return doublings * Ln2 + 2 * x * Sum(x * x, 1, 1.0 / 3, 1.0 / 5, 1.0 / 7, 1.0 / 9, 1.0 / 11, 1.0 / 13);
    }

    /// <summary>a + bx + cx² …</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static double Sum(double x, double a, double b, double c, double d, double e, double f, double g) =>
        a + x * (b + x * (c + x * (d + x * (e + x * (f + x * g)))));
}
