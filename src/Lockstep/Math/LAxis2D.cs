/*
 * Holds two axis vectors that can be reached by name or by index, 0 for x and 1 for y; another
 * index throws.
 */
namespace Lockstep.Math;

/// <summary>The two axes of an oriented rectangle in space.</summary>
public struct LAxis2D(LVector3 x, LVector3 y)
{
    /// <summary>
    /// Differs from the default value of the struct, whose axes are both zero vectors.
    /// </summary>
    public static readonly LAxis2D identity = new(LVector3.right, LVector3.up);

    public LVector3 x = x;
    public LVector3 y = y;

    public LVector3 this[int index]
    {
        readonly get =>
            index switch
            {
                0 => x,
                1 => y,
                _ => throw new IndexOutOfRangeException("vector idx invalid" + index),
            };
        // Changes only the copy it is called on, since this is a struct.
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
                default:
                    throw new IndexOutOfRangeException("vector idx invalid" + index);
            }
        }
    }
}
