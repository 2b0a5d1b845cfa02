using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>Vector arithmetic of the navmesh.</summary>
/// <remarks>
/// The functions in this file keep 64 bits and cut each product on its own, unlike the operators of
/// <see cref="LVector3"/>.
/// </remarks>
public static partial class VectorExtension
{
    /// <summary><paramref name="v"/> plus <paramref name="w"/> times <paramref name="s"/>.</summary>
    public static LVector3 mulAdd(this LVector3 v, LVector3 w, LFloat s) =>
        new(v.x + w.x * s, v.y + w.y * s, v.z + w.z * s);

    public static LVector3 cross(this LVector3 v, LVector3 w) =>
        new(v.y * w.z - v.z * w.y, v.z * w.x - v.x * w.z, v.x * w.y - v.y * w.x);

    /// <summary>The squared distance seen from above.</summary>
    public static LFloat dst2(this LVector3 v, LVector3 w) => dst2(v.x, v.z, w.x, w.z);

    public static LFloat dst2(LFloat x1, LFloat z1, LFloat x2, LFloat z2) => LMath.Sqr(x1 - x2) + LMath.Sqr(z1 - z2);
}
