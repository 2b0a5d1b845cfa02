/*
 * Checks the angle arithmetic of CTransform2D and how a place turns points and directions. Facings
 * are measured clockwise from up, and some expected values are raw because the fixed-point
 * trigonometry is slightly off.
 */
using Lockstep.Collision2D;
using Lockstep.Math;

public class CTransform2DTests
{
    /// <summary>
    /// The sign is kept: -370 becomes -10, not 350.
    /// </summary>
    [Theory]
    [InlineData(370, 10)]
    [InlineData(-370, -10)]
    [InlineData(360, 0)]
    public void Full_turns_fall_away(int deg, int left) => Assert.Equal(left, CTransform2D.AbsDeg(deg));

    /// <summary>
    /// At 10000 raw units to a degree, right is 90, left is about -90 and down about 180. The odd
    /// last digits are rounding.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 900000)]
    [InlineData(0, 1, -2)]
    [InlineData(-1, 0, -900004)]
    [InlineData(0, -1, 1800002)]
    public void Directions_have_a_facing(int x, int y, long raw) =>
        Assert.Equal(raw, CTransform2D.ToDeg(new LVector2(x, y))._val);

    [Fact]
    public void A_place_turns_with_its_facing()
    {
        var place = new CTransform2D { Pos3 = new(3, 4, 5), deg = 90 };
        Assert.Equal((new LVector2(3, 5), 4), (place.pos, place.y));
        Assert.Equal(LVector2.right, place.forward);
        // Facing right, the 2 ahead goes to x and the 1 to the right goes down: (3 + 2, 5 - 1).
        Assert.Equal(new LVector2(5, 4), place.TransformPoint(new LVector2(1, 2)));
        Assert.Equal(new LVector2(true, -34, 9999), new CTransform2D().forward);
    }

    [Theory]
    [InlineData(10, 350, 5, 355, false)]
    [InlineData(350, 10, 5, 5, false)]
    [InlineData(10, 8, 5, 10, true)]
    [InlineData(10, 5, 5, 10, false)]
    [InlineData(10, 370, 5, 10, true)]
    public void Turning_takes_the_shorter_way(int to, int from, int step, int reached, bool isClose)
    {
        // From 350 to 10 is 20 degrees upwards, so a step of 5 gives 355. The flag needs a
        // difference smaller than the step: from 5 to 10 the target is reached, yet it stays
        // false.
        Assert.Equal(reached, CTransform2D.TurnToward(to, from, step, out bool isLessDeg));
        Assert.Equal(isClose, isLessDeg);
    }
}
