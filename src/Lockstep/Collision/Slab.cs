using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>The space between two planes across an axis. A box is where two or three of them meet.</summary>
internal static class Slab
{
    /// <summary>Clips a ray to the slab; false when nothing is left.</summary>
    /// <param name="inverse">One divided by <paramref name="d"/>.</param>
    public static bool Cut(
        LFloat o,
        LFloat d,
        LFloat inverse,
        LFloat min,
        LFloat max,
        ref LFloat enter,
        ref LFloat leave
    )
    {
        if (d == LFloat.zero)
            return o >= min && o <= max;
        LFloat t1 = (min - o) * inverse;
        LFloat t2 = (max - o) * inverse;
        enter = LMath.Max(enter, LMath.Min(t1, t2));
        leave = LMath.Min(leave, LMath.Max(t1, t2));
        return enter <= leave;
    }
}
