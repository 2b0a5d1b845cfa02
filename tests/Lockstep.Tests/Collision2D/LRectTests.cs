/*
 * Checks the edge, overlap and halving rules of LRect, whose coordinates are fixed-point numbers
 * with 10000 raw units to one.
 */
using Lockstep.Math;
using Lockstep.UnsafeCollision2D;

public class LRectTests
{
    private static LRect Corners(long x, long y, long xMax, long yMax) =>
        LRect.MinMaxRect(LFloat.FromRaw(x), LFloat.FromRaw(y), LFloat.FromRaw(xMax), LFloat.FromRaw(yMax));

    [Fact]
    public void TheUpperEdgesDontBelongToIt()
    {
        var rect = new LRect(0, 0, 2, 1);
        Assert.True(rect.Contains(LVector2.zero));
        Assert.False(rect.Contains(new LVector2(2, 0)));
        Assert.False(rect.Contains(new LVector2(0, 1)));
        // Sharing the edge at x = 2 is no overlap, but starting at raw 19999, one unit before it,
        // is.
        Assert.False(rect.Overlaps(new LRect(2, 0, 1, 1)));
        Assert.True(rect.Overlaps(new LRect(LFloat.FromRaw(19999), 0, 1, 1)));
    }

    [Fact]
    public void CornersInTheWrongOrderOverlapOnlyOnRequest()
    {
        var rect = new LRect(0, 0, 2, 2);
        // Its corners run from 1 back to -4; put in order they cover -4 to 1 and so reach into
        // rect.
        var inverse = new LRect(1, 1, -5, -5);
        Assert.False(rect.Overlaps(inverse, allowInverse: false));
        Assert.True(rect.Overlaps(inverse, allowInverse: true));
    }

    [Fact]
    public void HalvesAreCutTowardZero()
    {
        Assert.Equal(2, Corners(0, 0, 5, 5).halfSize._x);
        Assert.Equal(-2, Corners(5, 0, 0, 5).halfSize._x);
        // The centre is (-3 + 0) / 2, cut to -1; adding the cut half size 1 to -3 would give -2.
        Assert.Equal(-1, Corners(-3, 0, 0, 5).center._x);
    }

    [Fact]
    public void MovingTheCentreKeepsTheSize()
    {
        LRect rect = LRect.CreateRect(new LVector2(5, 6), new LVector2(1, 2));
        Assert.Equal((new LVector2(5, 6), new LVector2(1, 2)), (rect.center, rect.halfSize));
        rect.center = LVector2.zero;
        Assert.Equal(new LRect(-1, -2, 2, 4), rect);

        // Setting position moves the lower corner alone, so x now runs from 5 back to 1.
        rect.position = new LVector2(5, 0);
        Assert.Equal(new LVector2(1, 2), rect.max);
    }
}
