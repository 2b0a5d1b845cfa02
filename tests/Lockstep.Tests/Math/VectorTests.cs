/*
 * Pins down the arithmetic of the fixed-point vectors, axes and matrices: where it wraps, where it
 * cuts digits, which way it turns and what its hashes are. Raw builds a vector from
 * ten-thousandths, while the ordinary constructors take whole units, so Raw(6000, 8000, 0) is
 * (0.6, 0.8, 0). Many expected values depend on the order of multiplying, adding and dividing, so
 * a rearranged formula that is equal on paper can fail here.
 */
using Lockstep.Math;

public class VectorTests
{
    private static LVector3 Raw(long x, long y, long z) => LVector3.FromRaw(x, y, z);

    private static LVector2 Raw(long x, long y) => new(true, x, y);

    [Fact]
    public void ScaledVectorsWrapInThirtyTwoBitsWhereOthersDont()
    {
        // 100000 is raw 1,000,000,000. Three times that is 3,000,000,000, which exceeds a 32-bit
        // int and wraps to 3,000,000,000 - 4,294,967,296 = -1,294,967,296.
        var far = new LVector3(100000, 0, 0);
        Assert.Equal(-1294967296, (far * LFloat.three)._x);
        Assert.Equal(-1294967296, (far * new LVector3(3, 3, 3))._x);
        // The factor 3 is not clamped to one, so Lerp runs past its end. LMath.Lerp wraps here,
        // while LVector3.Lerp below does not.
        Assert.Equal(-1294967296, LMath.Lerp(LVector3.zero, far, 3)._x);
        Assert.Equal(300000, LVector3.Scale(far, new LVector3(3, 3, 3)).x);
        Assert.Equal(300000, LVector3.Lerp(LVector3.zero, far, 3).x);

        var far2 = new LVector2(100000, 0);
        Assert.Equal(-1294967296, (far2 * LFloat.three)._x);
        Assert.Equal(-1294967296, LVector2.Lerp(LVector2.zero, far2, 3)._x);
        // Multiplying by an int keeps the full value, unlike multiplying by an LFloat two lines
        // above.
        Assert.Equal(300000, (far2 * 3).x);
    }

    [Fact]
    public void ProductsAreAddedUpBeforeTheyAreCut()
    {
        // 50 * 100 + 50 * 100 = 10000 is divided once and gives 1. Dividing each product first
        // would give 0 + 0.
        Assert.Equal(1, LVector3.Dot(Raw(50, 50, 0), Raw(100, 100, 0))._val);
        Assert.Equal(32, LMath.Dot(new LVector3(1, 2, 3), new LVector3(4, 5, 6)));
        Assert.Equal(LVector3.forward, LVector3.Cross(LVector3.right, LVector3.up));
        Assert.Equal(Raw(0, 0, 1), LVector3.Cross(Raw(150, 50, 0), Raw(50, 100, 0)));
        Assert.Equal(LFloat.one, LMath.Cross2D(LVector2.right, LVector2.up));
        // With a number as second operand the result is (s * y, -s * x); swapping the operands
        // flips both signs.
        Assert.Equal(new LVector2(6, -3), LVector2.Cross(new LVector2(1, 2), 3));
        Assert.Equal(new LVector2(-6, 3), LVector2.Cross(3, new LVector2(1, 2)));
    }

    [Fact]
    public void LengthsAreCut()
    {
        var vector = new LVector3(3, 4, 0);
        Assert.Equal((5, 25), (vector.magnitude, vector.sqrMagnitude));
        Assert.Equal(Raw(6000, 8000, 0), vector.normalized);
        Assert.Equal(Raw(7071, 7071, 0), new LVector3(1, 1, 0).normalized);
        Assert.Equal(Raw(7071, 7071), new LVector2(1, 1).normalized);
        // A zero vector has no direction; it comes back as zero instead of dividing by its length.
        Assert.Equal(LVector3.zero, LVector3.zero.normalized);
        Assert.Equal(LVector2.zero, LVector2.zero.normalized);

        // Distance truncates the square of each axis separately.
        Assert.Equal(141, LVector3.Distance(LVector3.zero, Raw(150, 0, 0))._val);
        // Distance cuts 150 * 150 = 22500 to raw 2, whose root is 141. The magnitude loses nothing
        // and stays 150.
        Assert.Equal(150, Raw(150, 0, 0).magnitude._val);
    }

    [Fact]
    public void NormalizeChangesTheVectorItself()
    {
        var vector = new LVector3(0, 3, 0);
        // Normalize writes to the vector and also returns it, here with length 2; without an
        // argument the length becomes 1.
        Assert.Equal(new LVector3(0, 2, 0), vector.Normalize(2));
        Assert.Equal(new LVector3(0, 2, 0), vector);
        vector.Normalize();
        Assert.Equal(LVector3.up, vector);
    }

    [Fact]
    public void TurnsOnThePlane()
    {
        var vector = new LVector2(2, 3);
        Assert.Equal(new LVector2(3, -2), LVector2.Rotate(vector, LVector2.ROTATE_CW_90));
        Assert.Equal(new LVector2(-2, -3), LVector2.Rotate(vector, LVector2.ROTATE_CW_180));
        Assert.Equal(new LVector2(-3, 2), LVector2.Rotate(vector, LVector2.ROTATE_CW_270));
        Assert.Equal(vector, LVector2.Rotate(vector, LVector2.ROTATE_CW_360));
        // Five quarter turns equal one, so the count wraps after a full turn.
        Assert.Equal(new LVector2(3, -2), LVector2.Rotate(vector, 5));

        // The instance method takes degrees and turns the other way, counterclockwise. Its result
        // comes from sampled sines: -34 and 9999 belong to about 90.2 degrees, so it isn't exact
        // as the quarter turns above are.
        Assert.Equal(Raw(-34, 9999), LVector2.right.Rotate(90));
        Assert.Equal(LVector2.right, LVector2.right.Rotate(0));
    }

    [Fact]
    public void FramesTakePointsInAndOut()
    {
        var point = new LVector3(1, 2, 3);
        var place = new LVector3(5, 0, 0);
        Assert.Equal(new LVector3(6, 2, 3), LMath.Transform(point, LVector3.forward, place));
        // Facing right, local z runs along world x and local x along negative world z: 5 + 3 = 8
        // and -1.
        Assert.Equal(new LVector3(8, 2, -1), LMath.Transform(point, LVector3.right, place));
        // The scale applies before the shift: (2, 4, 6) + (5, 0, 0).
        Assert.Equal(new LVector3(7, 4, 6), LMath.Transform(point, LVector3.forward, place, new LVector3(2, 2, 2)));
        Assert.Equal(point, LAxis3D.identity.WorldToLocal(point));
        Assert.Equal(point, LAxis3D.identity.LocalToWorld(point));

        var turned = new LAxis3D(LVector3.back, LVector3.up, LVector3.right);
        // WorldToLocal takes the dot product with each axis: back gives -3, up 2 and right 1.
        // LocalToWorld adds the axes up again, which undoes it for perpendicular axes of length
        // one.
        Assert.Equal(new LVector3(-3, 2, 1), turned.WorldToLocal(point));
        Assert.Equal(point, turned.LocalToWorld(turned.WorldToLocal(point)));
    }

    [Fact]
    public void MoveTowardsStopsAtTheTarget()
    {
        var target = new LVector3(3, 4, 0);
        Assert.Equal(Raw(6000, 8000, 0), LMath.MoveTowards(LVector3.zero, target, 1));
        // The distance is 5, so a step of 5 lands exactly on the target. Being there already with
        // a step of 0 must not divide by the zero distance.
        Assert.Equal(target, LMath.MoveTowards(LVector3.zero, target, 5));
        Assert.Equal(target, LMath.MoveTowards(target, target, 0));
    }

    [Fact]
    public void MatricesAreStoredByColumn()
    {
        var matrix = new LMatrix33(new LVector3(1, 2, 3), new LVector3(4, 5, 6), new LVector3(7, 8, 9));
        // The row comes first in the index although the constructor takes columns: row 1 of the
        // column (7, 8, 9) is 8.
        Assert.Equal(8, matrix[1, 2]);
        Assert.Equal(new LVector3(4, 5, 6), matrix.GetColumn(1));
        Assert.Equal(new LVector3(2, 5, 8), matrix.GetRow(1));
        // The columns are weighted by the vector: 1 * (1, 2, 3) + 2 * (4, 5, 6) + 3 * (7, 8, 9).
        Assert.Equal(new LVector3(30, 36, 42), matrix * new LVector3(1, 2, 3));
        Assert.Equal(matrix, LMatrix33.identity * matrix * LMatrix33.identity);

        // The order matters: both calls write the cell in row 0, column 2, and the later column
        // leaves it at one.
        matrix.SetRow(0, LVector3.zero);
        matrix.SetColumn(2, LVector3.one);
        Assert.Equal(new LMatrix33(new LVector3(0, 2, 3), new LVector3(0, 5, 6), LVector3.one), matrix);
    }

    [Fact]
    public void AWrongIndexIsAnErrorThatChangesNothing()
    {
        var vector = LVector3.one;
        var matrix = LMatrix33.identity;
        // Assert.Throws accepts this exact exception type, not a derived one. The lambdas capture
        // the locals themselves, so a write that got through before the exception would show in
        // the last two checks.
        string Message(Action act) => Assert.Throws<IndexOutOfRangeException>(act).Message;

        Assert.Equal("vector idx invalid3", Message(() => vector[3] = 5));
        Assert.Equal("vector idx invalid-1", Message(() => _ = vector[-1]));
        Assert.Equal("vector idx invalid2", Message(() => _ = LVector2.one[2]));
        Assert.Equal("vector idx invalid3", Message(() => _ = LAxis3D.identity[3]));
        Assert.Equal("Invalid Vector2Int index addressed: 2!", Message(() => _ = LVector2Int.one[2]));
        Assert.Equal("Invalid matrix index!", Message(() => matrix[0, 3] = 5));
        Assert.Equal("Invalid column index!", Message(() => matrix.GetColumn(3)));
        Assert.Equal("Invalid LQuaternion index!", Message(() => _ = LQuaternion.identity[4]));
        Assert.Equal(LVector3.one, vector);
        Assert.Equal(LMatrix33.identity, matrix);
    }

    [Fact]
    public void HashesAreTheSameOnEveryClient()
    {
        // Just the low 32 bits count. The hash of a long would mix in the upper half and give 4.
        Assert.Equal(5, LFloat.FromRaw((1L << 32) + 5).GetHashCode());
        Assert.Equal(73856093, Raw(1, 0, 0).GetHashCode());
        Assert.Equal(147474, Raw(1, 1).GetHashCode());
        Assert.Equal(-637711348, LMatrix33.identity.GetHashCode());
        Assert.Equal(5, new LVector2Int(1, 1).GetHashCode());
        Assert.Equal(15, new LVector3Int(0, -1, 0).GetHashCode());
    }

    [Fact]
    public void WholeNumberVectors()
    {
        Assert.Equal(5, new LVector2Int(3, 4).magnitude);
        Assert.Equal(17320, LVector3Int.one.magnitude._val);
        Assert.Equal(5, LVector2Int.Distance(new(1, 1), new(4, 5)));
        Assert.Equal("(1, -2, 3)", new LVector3Int(1, -2, 3).ToString());
        // Going through two dimensions drops z, which returns as 0.
        Assert.Equal(new LVector3Int(1, 2, 0), (LVector3Int)(LVector2Int)new LVector3Int(1, 2, 3));

        var cell = new LVector2Int(5, -5);
        cell.Clamp(LVector2Int.zero, new(3, 3));
        Assert.Equal(new LVector2Int(3, 0), cell);
        // With the lower bound above the upper one, the upper bound wins: 3 is raised to 4 and
        // then lowered to 2.
        cell.Clamp(new(4, 4), new(2, 2));
        Assert.Equal(new LVector2Int(2, 2), cell);
    }
}
