/*
 * Holds three axes, reachable by name or by index 0 to 2, and converts vectors between world and
 * local coordinates. Both conversions only turn and scale; there is no origin to subtract or add.
 */
namespace Lockstep.Math;

/// <summary>The axes of an oriented shape, neither normalised nor made orthogonal.</summary>
public struct LAxis3D(LVector3 right, LVector3 up, LVector3 forward)
{
    public static readonly LAxis3D identity = new(LVector3.right, LVector3.up, LVector3.forward);

    public LVector3 x = right;
    public LVector3 y = up;
    public LVector3 z = forward;

    public LVector3 this[int index]
    {
        readonly get =>
            index switch
            {
                0 => x,
                1 => y,
                2 => z,
                _ => throw new IndexOutOfRangeException("vector idx invalid" + index),
            };
        set
        {
            switch (index)
            {
                case 0:
                    x = value;
                    break;
                case 1:
                    y = value;
                    break;
                case 2:
                    z = value;
                    break;
                default:
                    throw new IndexOutOfRangeException("vector idx invalid" + index);
            }
        }
    }

    /// <summary>How far the vector reaches along each axis.</summary>
    public readonly LVector3 WorldToLocal(LVector3 vec) =>
        new(LVector3.Dot(x, vec), LVector3.Dot(y, vec), LVector3.Dot(z, vec));

    /// <summary>
    /// Sums the axes weighted by the components. This undoes WorldToLocal only while the axes are
    /// perpendicular and of length 1: with x = (2, 0, 0) and the others as in identity, (1, 0, 0)
    /// becomes (2, 0, 0) there and (4, 0, 0) here.
    /// </summary>
    public readonly LVector3 LocalToWorld(LVector3 vec) => x * vec.x + y * vec.y + z * vec.z;
}
