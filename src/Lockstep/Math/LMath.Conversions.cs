namespace Lockstep.Math;

public static partial class LMath
{
    /// <summary>Multiplies in single precision and cuts toward zero, as every client must.</summary>
    public static LFloat ToLFloat(float a) => a;

    public static LFloat ToLFloat(int a) => a;

    public static LFloat ToLFloat(long a) => a;
}
