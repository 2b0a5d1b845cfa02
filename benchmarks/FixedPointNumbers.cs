/*
 * Compares fixed-point operations with each other and, for product and quotient, with doubles. Run
 * fills four operand arrays from one seeded generator, then measures each operation through
 * Report. An operation is a struct that implements IOperation, passed as a type argument, and Pass
 * applies it to neighbouring operands and stores the results.
 */
using Lockstep.Math;

/// <summary>
/// Fixed-point arithmetic. Goals: multiplication and division in less than four times the time of doubles, and no
/// allocations.
/// </summary>
public class FixedPointNumbers : IBenchmark
{
    private const int Calls = 10_000_000;
    private const int Count = 1024;

    private readonly LFloat[] numbers = new LFloat[Count];
    private readonly double[] doubles = new double[Count];
    private readonly LVector3[] vectors = new LVector3[Count];
    private readonly LQuaternion[] rotations = new LQuaternion[Count];

    public void Run()
    {
        var random = new Lockstep.Math.Random(1);
        LFloat Next() => random.Range((LFloat)1, 100);
        // The doubles are converted from the same numbers, so both kinds compute with equal
        // operands. Numbers start at 1, so no quotient divides by zero; x and z of the vectors do
        // too, so no vector is zero even where y is.
        for (int i = 0; i < Count; i++)
        {
            numbers[i] = Next();
            doubles[i] = numbers[i].ToDouble();
            vectors[i] = new(Next(), Next() - 50, Next());
            rotations[i] = LQuaternion.LookRotation(vectors[i]);
        }

        Report<double, DoubleProduct>("double product", doubles);
        Report<LFloat, Product>("LFloat product", numbers);
        Report<double, DoubleQuotient>("double quotient", doubles);
        Report<LFloat, Quotient>("LFloat quotient", numbers);
        Report<LFloat, SquareRoot>("LMath.Sqrt", numbers);
        Report<LFloat, Sine>("LMath.Sin", numbers);
        Report<LFloat, ArcTangent>("LMath.Atan2", numbers);
        Report<LVector3, Normalized>("LVector3.normalized", vectors);
        Report<LVector3, Distance>("LVector3.Distance", vectors);
        Report<LVector3, LookRotation>("LQuaternion.LookRotation", vectors);
        Report<LQuaternion, RotationProduct>("LQuaternion product", rotations);
        Report<LQuaternion, RotatedVector>("LQuaternion x LVector3", rotations);
    }

    /// <summary>Implemented by structs, so that the compiler inlines the operation into the loop.</summary>
    private interface IOperation<T>
    {
        /// <summary>
        /// Being static, the operation needs no instance. With a struct as type argument the
        /// runtime compiles a separate loop for each operation, so the call needs no dispatch.
        /// </summary>
        static abstract T Do(T a, T b);
    }

    private static void Report<T, TOperation>(string what, T[] operands)
        where TOperation : struct, IOperation<T>
    {
        // Allocated before the measurement, so it does not count as bytes per call.
        var results = new T[Count];
        Measure.Report(
            what,
            Calls,
            calls =>
            {
                // Counts a pass as 1024 calls and rounds up. For 10,000,000 calls it makes 9,766
                // passes of 1,023 operations, or 9,990,618, which is within 0.1 percent of the
                // number Report divides by. A trial with one call still makes a whole pass.
                for (int done = 0; done < calls; done += Count)
                    Pass<T, TOperation>(operands, results);
            }
        );
    }

    private static void Pass<T, TOperation>(T[] operands, T[] results)
        where TOperation : struct, IOperation<T>
    {
        // Starts at 1 because each operation also takes the operand before it; results[0] keeps
        // its default. Storing each result keeps the work from being optimised away.
        for (int i = 1; i < operands.Length; i++)
            results[i] = TOperation.Do(operands[i - 1], operands[i]);
    }

    private struct DoubleProduct : IOperation<double>
    {
        public static double Do(double a, double b) => a * b;
    }

    private struct Product : IOperation<LFloat>
    {
        public static LFloat Do(LFloat a, LFloat b) => a * b;
    }

    private struct DoubleQuotient : IOperation<double>
    {
        public static double Do(double a, double b) => a / b;
    }

    private struct Quotient : IOperation<LFloat>
    {
        public static LFloat Do(LFloat a, LFloat b) => a / b;
    }

    private struct SquareRoot : IOperation<LFloat>
    {
        /// <summary>
        /// Operations with a single operand ignore b, but read it from the array like the others.
        /// </summary>
        public static LFloat Do(LFloat a, LFloat b) => LMath.Sqrt(a);
    }

    private struct Sine : IOperation<LFloat>
    {
        public static LFloat Do(LFloat a, LFloat b) => LMath.Sin(a);
    }

    private struct ArcTangent : IOperation<LFloat>
    {
        public static LFloat Do(LFloat a, LFloat b) => LMath.Atan2(a, b);
    }

    private struct Normalized : IOperation<LVector3>
    {
        public static LVector3 Do(LVector3 a, LVector3 b) => a.normalized;
    }

    private struct Distance : IOperation<LVector3>
    {
        /// <summary>
        /// The interface returns the operand type, so the scalar distance travels in the x
        /// component.
        /// </summary>
        public static LVector3 Do(LVector3 a, LVector3 b) => new(LVector3.Distance(a, b), 0, 0);
    }

    private struct LookRotation : IOperation<LVector3>
    {
        /// <summary>
        /// One component is enough to make the result used, and it fits the vector type that the
        /// interface demands.
        /// </summary>
        public static LVector3 Do(LVector3 a, LVector3 b) => new(LQuaternion.LookRotation(a).y, 0, 0);
    }

    private struct RotationProduct : IOperation<LQuaternion>
    {
        public static LQuaternion Do(LQuaternion a, LQuaternion b) => a * b;
    }

    private struct RotatedVector : IOperation<LQuaternion>
    {
        /// <summary>
        /// Turns a constant vector and keeps only x, wrapped in a quaternion to match the operand
        /// type.
        /// </summary>
        public static LQuaternion Do(LQuaternion a, LQuaternion b) => new((a * LVector3.one).x, 0, 0, 0);
    }
}
