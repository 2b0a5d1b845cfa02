/*
 * Applies and combines linear maps of three-dimensional vectors in fixed point. The constructor
 * and the vector product work on raw values, while the indexers wrap single entries as LFloat
 * through one checked reference. Row and column access uses the indexers, and the matrix product
 * is the vector product taken column by column.
 */
using System.Runtime.CompilerServices;

namespace Lockstep.Math;

/// <summary>Nine fixed-point numbers, stored column by column; rotations keep their turned axes in the columns.</summary>
/// <remarks>Products add up the raw products of a row and divide the sum once.</remarks>
public struct LMatrix33 : IEquatable<LMatrix33>
{
    public static readonly LMatrix33 zero = new(LVector3.zero, LVector3.zero, LVector3.zero);
    public static readonly LMatrix33 identity = new(LVector3.right, LVector3.up, LVector3.forward);

    // Raw values, row before column. The indexer relies on this order.
    public long m00;
    public long m10;
    public long m20;
    public long m01;
    public long m11;
    public long m21;
    public long m02;
    public long m12;
    public long m22;

    public LMatrix33(LVector3 column0, LVector3 column1, LVector3 column2)
    {
        (m00, m10, m20) = (column0._x, column0._y, column0._z);
        (m01, m11, m21) = (column1._x, column1._y, column1._z);
        (m02, m12, m22) = (column2._x, column2._y, column2._z);
    }

    /// <summary>
    /// Entry [1, 2] has the index 1 + 3 * 2 = 7, which is m12. Only this combined index is checked,
    /// so row and column must each be from 0 to 2.
    /// </summary>
    public LFloat this[int row, int column]
    {
        readonly get => this[row + 3 * column];
        set => this[row + 3 * column] = value;
    }

    public LFloat this[int index]
    {
        readonly get => LFloat.FromRaw(Entry(in this, index));
        set => Entry(in this, index) = value._val;
    }

    /// <summary>
    /// Returns a reference into the caller's matrix rather than a copy, which is how the setter
    /// changes it in place.
    /// </summary>
    private static ref long Entry(ref readonly LMatrix33 matrix, int index)
    {
        // The cast turns negative indices into huge ones, so one comparison covers both ends.
        // Unsafe.Add checks nothing itself.
        if ((uint)index >= 9)
            throw new IndexOutOfRangeException("Invalid matrix index!");
        // Counts in longs from m00, so the nine fields must stay adjacent, of one type and in this
        // order.
        return ref Unsafe.Add(ref Unsafe.AsRef(in matrix.m00), index);
    }

    public readonly LVector3 GetColumn(int index) =>
        index is >= 0 and < 3
            ? new(this[0, index], this[1, index], this[2, index])
            : throw new IndexOutOfRangeException("Invalid column index!");

    public readonly LVector3 GetRow(int index) =>
        index is >= 0 and < 3
            ? new(this[index, 0], this[index, 1], this[index, 2])
            : throw new IndexOutOfRangeException("Invalid row index!");

    public void SetColumn(int index, LVector3 column)
    {
        for (int row = 0; row < 3; row++)
            this[row, index] = column[row];
    }

    public void SetRow(int index, LVector3 row)
    {
        for (int column = 0; column < 3; column++)
            this[index, column] = row[column];
    }

    /// <summary>
    /// Applied to a vector, the product lets rhs act first, then lhs.
    /// </summary>
    public static LMatrix33 operator *(LMatrix33 lhs, LMatrix33 rhs) =>
        new(lhs * rhs.GetColumn(0), lhs * rhs.GetColumn(1), lhs * rhs.GetColumn(2));

    /// <summary>
    /// Dividing the sum once keeps small parts: two raw products of 5000 give 1, but cut singly
    /// they would give 0. The three products of a row must together fit in 64 bits.
    /// </summary>
    public static LVector3 operator *(LMatrix33 lhs, LVector3 vector3) =>
        LVector3.FromRaw(
            (lhs.m00 * vector3._x + lhs.m01 * vector3._y + lhs.m02 * vector3._z) / LFloat.Precision,
            (lhs.m10 * vector3._x + lhs.m11 * vector3._y + lhs.m12 * vector3._z) / LFloat.Precision,
            (lhs.m20 * vector3._x + lhs.m21 * vector3._y + lhs.m22 * vector3._z) / LFloat.Precision
        );

    public static bool operator ==(LMatrix33 lhs, LMatrix33 rhs) =>
        lhs.GetColumn(0) == rhs.GetColumn(0)
        && lhs.GetColumn(1) == rhs.GetColumn(1)
        && lhs.GetColumn(2) == rhs.GetColumn(2);

    public static bool operator !=(LMatrix33 lhs, LMatrix33 rhs) => !(lhs == rhs);

    public readonly bool Equals(LMatrix33 other) => this == other;

    public override readonly bool Equals(object? other) => other is LMatrix33 matrix && this == matrix;

    /// <summary>
    /// The shifts differ so that the order of the columns counts.
    /// </summary>
    public override readonly int GetHashCode() =>
        GetColumn(0).GetHashCode() ^ (GetColumn(1).GetHashCode() << 2) ^ (GetColumn(2).GetHashCode() >> 2);
}
