/*
 * Checks rotations built from fixed-point quaternions: turning vectors, Euler angles, look
 * directions, angles and blends. With four decimal places the results are visibly inexact, and the
 * tests record the very deviations, since the simulation has to repeat them bit for bit. Where no
 * rotation can be worked out, as for zero vectors or a zero quaternion, they ask for a fixed
 * answer instead of an exception.
 */
using Lockstep.Math;

public class LQuaternionTests
{
    private static LQuaternion Raw(long x, long y, long z, long w) =>
        new(LFloat.FromRaw(x), LFloat.FromRaw(y), LFloat.FromRaw(z), LFloat.FromRaw(w));

    /// <summary>
    /// A quarter turn about y, as the sine and cosine of 45 degrees are both 0.7071.
    /// </summary>
    private static readonly LQuaternion quarterTurn = Raw(0, 7071, 0, 7071);

    [Fact]
    public void RotationsTurnVectors()
    {
        Assert.Equal(LVector3.FromRaw(1, 0, -9999), quarterTurn * LVector3.right);
        // AngleAxis is less exact than the constant above: z ends at -0.0033 instead of 0.
        Assert.Equal(LVector3.FromRaw(9998, 0, -33), LQuaternion.AngleAxis(90, LVector3.up) * LVector3.forward);
        Assert.Equal(new LVector3(1, 2, 3), LQuaternion.identity * new LVector3(1, 2, 3));
        Assert.Equal(quarterTurn, LQuaternion.identity * quarterTurn * LQuaternion.identity);
    }

    [Fact]
    public void EulerAnglesThereAndBack()
    {
        LQuaternion rotation = LQuaternion.Euler(30, 45, 60);
        Assert.Equal(Raw(3892, 2010, 3596, 8234), rotation);
        // The way back loses up to 0.37 degrees: 30, 45 and 60 return as 29.7307, 44.7537 and
        // 59.6334.
        Assert.Equal(LVector3.FromRaw(297307, 447537, 596334), rotation.eulerAngles);
        Assert.Equal(LVector3.zero, LQuaternion.identity.eulerAngles);
        // One raw unit decides here: with 7071 the pitch comes out as 88.1839 degrees, but with
        // 7072 the pole is recognised and it is 90.0002.
        Assert.Equal(LVector3.FromRaw(881839, 0, 0), Raw(7071, 0, 0, 7071).eulerAngles);

        // Straight up and straight down.
        Assert.Equal(2700007, Raw(-7072, 0, 0, 7072).eulerAngles._x);
        Assert.Equal(900002, Raw(7072, 0, 0, 7072).eulerAngles._x);
    }

    [Fact]
    public void LookRotations()
    {
        Assert.Equal(LQuaternion.identity, LQuaternion.LookRotation(LVector3.forward));
        Assert.Equal(Raw(0, 10000, 0, 0), LQuaternion.LookRotation(LVector3.back));
        Assert.Equal(Raw(0, 7071, 0, 7072), LQuaternion.LookRotation(LVector3.right));
        // A direction only 5 raw units long still counts, since its length doesn't matter.
        Assert.Equal(LQuaternion.identity, LQuaternion.LookRotation(LVector3.FromRaw(0, 0, 5)));
        Assert.Equal(LQuaternion.LookRotation(LVector3.right), LQuaternion.LookAt(LVector3.one, new LVector3(3, 1, 1)));
    }

    /// <summary>
    /// Looking along the up axis leaves the sideways direction open. The tilt must keep the right
    /// vector exactly and carry forward to up or down within 10 raw units; the height of -5 also
    /// shows that the length has no effect.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-5)]
    public void StraightUpOrDownItTiltsWithoutATurnToTheSide(int height)
    {
        LQuaternion tilt = LQuaternion.LookRotation(new(0, height, 0));
        Assert.Equal(LVector3.right, tilt * LVector3.right);
        Assert.InRange((tilt * LVector3.forward - LVector3.up * Math.Sign(height)).magnitude.RawValue, 0, 10);
    }

    [Fact]
    public void WithoutADirectionToLookInThereIsNoTurn()
    {
        Assert.Equal(LQuaternion.identity, LQuaternion.LookRotation(LVector3.zero));
        Assert.Equal(LQuaternion.identity, LQuaternion.LookRotation(LVector3.right, LVector3.zero));
    }

    /// <summary>
    /// A zero length must not be divided by, neither in Normalize nor at the end of Lerp.
    /// </summary>
    [Fact]
    public void TheZeroQuaternionStaysZero()
    {
        LQuaternion zero = default;
        zero.Normalize();
        Assert.Equal(default, zero);
        Assert.Equal(default, LQuaternion.Lerp(zero, zero, LFloat.half));
    }

    [Fact]
    public void AnglesAreCoarse()
    {
        // The squares of 7071 don't add up to a full 1, so this rotation is 3.6210 degrees away
        // from itself.
        Assert.Equal(36210, LQuaternion.Angle(quarterTurn, quarterTurn)._val);
        // A quaternion and its negative are the same rotation, so the angle is zero.
        Assert.Equal(LFloat.zero, LQuaternion.Angle(LQuaternion.identity, Raw(0, 0, 0, -10000)));

        // The starting 5 shows that the angle is overwritten even when there is no rotation.
        LFloat angle = 5;
        LVector3 axis = default;
        LQuaternion.identity.ToAngleAxis(ref angle, ref axis);
        Assert.Equal((LFloat.zero, LVector3.right), (angle, axis));
        LQuaternion.AngleAxis(60, LVector3.up).ToAngleAxis(ref angle, ref axis);
        Assert.Equal((601147, LVector3.FromRaw(0, 9995, 0)), (angle._val, axis));
    }

    [Fact]
    public void BlendsGoTheShorterWay()
    {
        // This is quarterTurn with all signs changed, the same rotation on the far side. Both
        // blends must flip it and so give equal results.
        LQuaternion farther = Raw(0, -7071, 0, -7071);
        Assert.Equal(
            LQuaternion.Slerp(LQuaternion.identity, quarterTurn, LFloat.half),
            LQuaternion.Slerp(LQuaternion.identity, farther, LFloat.half)
        );
        // The factor 7 is limited to 1.
        Assert.Equal(
            LQuaternion.Lerp(LQuaternion.identity, quarterTurn, 1),
            LQuaternion.Lerp(LQuaternion.identity, farther, 7)
        );
        // Between equal rotations the sine of the angle is zero, and nothing may be divided by it.
        Assert.Equal(LQuaternion.identity, LQuaternion.SlerpUnclamped(LQuaternion.identity, LQuaternion.identity, 2));
    }

    [Fact]
    public void RotateTowardsStopsAtTheTarget()
    {
        LQuaternion target = LQuaternion.AngleAxis(60, LVector3.up);
        LQuaternion halfway = LQuaternion.RotateTowards(LQuaternion.identity, target, 30);
        // The factor is 0.4990, not 0.5, because the angle between the two is measured as slightly
        // more than 60 degrees.
        Assert.Equal(LQuaternion.Slerp(LQuaternion.identity, target, LFloat.FromRaw(4990)), halfway);
        Assert.Equal(
            LQuaternion.Slerp(LQuaternion.identity, target, 1),
            LQuaternion.RotateTowards(LQuaternion.identity, target, 90)
        );
        Assert.Equal(LQuaternion.identity, LQuaternion.RotateTowards(LQuaternion.identity, LQuaternion.identity, 90));
    }

    [Fact]
    public void ThereIsNoRotationBetweenDirections() =>
        Assert.Throws<IndexOutOfRangeException>(() =>
            LQuaternion.identity.SetFromToRotation(LVector3.up, LVector3.right)
        );
}
