/*
 * Compares whole series of results with recorded digests, so that a change in the last digit of a
 * vector, angle or quaternion function is noticed. Number feeds Vector and Rotation from one
 * generator, Compute calls the named function with them, and the test folds the parts of 2000
 * results into one sum. The samples depend on the order of the draws, so rearranging the arguments
 * in Compute changes a digest even if the mathematics stays the same.
 */
using Lockstep.Math;

/// <summary>Every function over 2000 samples. The digests come from an independent program with the plain formulas.</summary>
public class RecordedBitsTests
{
    /// <summary>
    /// As a raw value this is 2000 units.
    /// </summary>
    private const int Far = 20_000_000;

    /// <summary>
    /// xUnit makes a new instance for each row of the theory, so each function starts from state 1
    /// and rows can be added or moved freely.
    /// </summary>
    private ulong state = 1;

    private LFloat Number(int limit)
    {
        // The multiplication is meant to wrap at 64 bits.
        state = state * 6364136223846793005 + 1442695040888963407;
        // The shift leaves the upper 31 bits, and the remainder maps them to -limit up to and
        // including limit: for 10000 the divisor is 20001, giving 0 to 20000 before the
        // subtraction.
        return LFloat.FromRaw((long)(state >> 33) % (2 * limit + 1) - limit);
    }

    /// <summary>
    /// C# evaluates arguments from left to right, so x, y and z are drawn in this order.
    /// </summary>
    private LVector3 Vector(int limit) => new(Number(limit), Number(limit), Number(limit));

    private LQuaternion Rotation()
    {
        var rotation = new LQuaternion(Number(10000), Number(10000), Number(10000), Number(10000));
        rotation.Normalize();
        return rotation;
    }

    private static LFloat[] Parts(LVector3 v) => [v.x, v.y, v.z];

    private static LFloat[] Parts(LQuaternion q) => [q.x, q.y, q.z, q.w];

    /// <summary>
    /// The ranges go beyond ordinary use on purpose of coverage: blend factors from -2 to 2, steps
    /// from -180 to 180 degrees, and axes that aren't normalized.
    /// </summary>
    private LFloat[] Compute(string function) =>
        function switch
        {
            "Normalized" => Parts(Vector(Far).normalized),
            "Distance" => [LVector3.Distance(Vector(Far), Vector(Far))],
            "Cross" => Parts(LVector3.Cross(Vector(Far), Vector(Far))),
            "Atan2" => [LMath.Atan2(Number(Far), Number(Far))],
            "SinCos" => SinCos(Number(Far)),
            "Product" => Parts(Rotation() * Rotation()),
            "Rotate" => Parts(Rotation() * Vector(Far)),
            "Angle" => [LQuaternion.Angle(Rotation(), Rotation())],
            "AngleAxis" => Parts(LQuaternion.AngleAxis(Number(Far), Vector(10000))),
            "ToAngleAxis" => ToAngleAxis(Rotation()),
            "Slerp" => Parts(LQuaternion.SlerpUnclamped(Rotation(), Rotation(), Number(20000))),
            "Lerp" => Parts(LQuaternion.Lerp(Rotation(), Rotation(), Number(20000))),
            "RotateTowards" => Parts(LQuaternion.RotateTowards(Rotation(), Rotation(), Number(1800000))),
            "Euler" => Parts(LQuaternion.Euler(Vector(Far))),
            "EulerAngles" => Parts(Rotation().eulerAngles),
            "LookRotation" => Parts(LQuaternion.LookRotation(Vector(Far))),
            "LookRotationUp" => Parts(LQuaternion.LookRotation(Vector(Far), Vector(10000))),
            _ => throw new ArgumentException(function),
        };

    private static LFloat[] SinCos(LFloat radians)
    {
        LMath.SinCos(out LFloat sin, out LFloat cos, radians);
        return [sin, cos];
    }

    private static LFloat[] ToAngleAxis(LQuaternion rotation)
    {
        LFloat angle = default;
        LVector3 axis = default;
        rotation.ToAngleAxis(ref angle, ref axis);
        return [angle, axis.x, axis.y, axis.z];
    }

    [Theory]
    [InlineData("Normalized", 0xf7d93e83cb8ad32c)]
    [InlineData("Distance", 0x702287963a861404)]
    [InlineData("Cross", 0x871cb035e8ea6f87)]
    [InlineData("Atan2", 0xa1dc4d64c471c5b1)]
    [InlineData("SinCos", 0xedce79d18eafbc85)]
    [InlineData("Product", 0x6e0780a8049676bc)]
    [InlineData("Rotate", 0xb11d18e4dcf0da9c)]
    [InlineData("Angle", 0x519a055e709f5502)]
    [InlineData("AngleAxis", 0x9a79dd3cc0ba8531)]
    [InlineData("ToAngleAxis", 0xdfcf43544b563a4d)]
    [InlineData("Slerp", 0x27f827c91fb98019)]
    [InlineData("Lerp", 0xe6aa170bbee3845f)]
    [InlineData("RotateTowards", 0xaabe71df324e9d51)]
    [InlineData("Euler", 0x849296df663c5349)]
    [InlineData("EulerAngles", 0x8a7809081feab14c)]
    [InlineData("LookRotation", 0xaa6491fea5676a55)]
    [InlineData("LookRotationUp", 0x145fb943a8bc4796)]
    public void ResultsEqualTheRecordedBits(string function, ulong digest)
    {
        // Multiplying by 31 makes the order count: the parts 1, 2 give 33, but 2, 1 give 63.
        // Negative raw values enter as their 64-bit pattern and the sum wraps, so a digest says
        // that something differs but not in which sample.
        ulong sum = 0;
        for (int sample = 0; sample < 2000; sample++)
        {
            foreach (LFloat part in Compute(function))
                sum = sum * 31 + (ulong)part.RawValue;
        }
        Assert.Equal(digest, sum);
    }
}
