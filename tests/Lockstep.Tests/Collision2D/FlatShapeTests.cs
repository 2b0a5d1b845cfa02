/*
 * Tests whether two flat shapes overlap, first as bare shapes through CollisionHelper and then as
 * a prefab made of several parts. Pairs places the first shape at zero and the second at an
 * offset, and its theory asks in both orders. Sizes are half sizes, and angles of boxes run
 * counterclockwise. Shapes other than circles and the two kinds of boxes are expected to meet
 * nothing.
 */
using Lockstep.Collision2D;
using Lockstep.Math;

public class FlatShapeTests
{
    private static readonly LFloat half = LFloat.half;

    private static Transform2D At(LFloat x, LFloat y) => new() { pos = new(x, y) };

    private static CBaseShape Circle(LFloat radius) => new CCircle(radius);

    private static CBaseShape Box(LFloat x, LFloat y) => new CAABB(new LVector2(x, y));

    private static CBaseShape Turned(LFloat x, LFloat y, LFloat deg) => new COBB(new LVector2(x, y), deg);

    /// <summary>
    /// Exact contact counts between two circles or two boxes, but not between a circle and a box. A
    /// box on its corner reaches 1.414, so along x it meets one with half size 1 up to 2.414. At
    /// (2.2, 2.2) both axes of the plain box still show an overlap, and only the diagonal, with
    /// 3.11 against 2.414, tells them apart. The long boxes side by side are 1.414 apart across
    /// their length, more than their two half widths of 0.5. The polygon's radius of 5 covers the
    /// circle, so its kind decides and not the distance.
    /// </summary>
    public static TheoryData<string, CBaseShape, double, double, CBaseShape, bool> Pairs =>
        new()
        {
            { "circles that touch", Circle(1), 2, 0, Circle(1), true },
            { "circles apart", Circle(1), 2.0001, 0, Circle(1), false },
            { "boxes that touch", Box(1, 1), 2, 0, Box(1, 1), true },
            { "boxes apart along y", Box(1, 1), 0, 2.0001, Box(1, 1), false },
            { "a circle that touches a box", Circle(1), 2, 0, Box(1, 1), false },
            { "a circle that reaches into a box", Circle(half), 1.4, 0, Box(1, 1), true },
            { "a circle beside the corner of a box", Circle(half), 1.4, 1.4, Box(1, 1), false },
            { "turned boxes that touch", Turned(1, 1, 0), 2, 0, Turned(1, 1, 0), true },
            { "a box on its corner reaches further", Box(1, 1), 2.4, 0, Turned(1, 1, 45), true },
            { "but not at its corners", Box(1, 1), 2.2, 2.2, Turned(1, 1, 45), false },
            { "a long box across", Turned(3, half, 90), 0, 2, Circle(half), true },
            { "a long box along", Turned(3, half, 0), 0, 2, Circle(half), false },
            { "two long boxes side by side", Turned(3, half, 45), 1, -1, Turned(3, half, 45), false },
            { "two long boxes crossing", Turned(3, half, 45), 1, -1, Turned(3, half, -45), true },
            {
                "polygons meet nothing",
                new CPolygon { radius = 5 },
                0,
                0,
                Circle(1),
                false
            },
            {
                "nor do segments",
                new CSegment { pos1 = new(1, 1) },
                0,
                0,
                Box(1, 1),
                false
            },
            {
                "nor rays",
                new CRay { dir = new(1, 1) },
                0,
                0,
                Turned(1, 1, 0),
                false
            },
            { "nor a shape without a kind", new CBaseShape(), 0, 0, Circle(1), false },
        };

    [Theory]
    [MemberData(nameof(Pairs))]
    public void Two_shapes_overlap_in_either_order(
        string what,
        CBaseShape a,
        double x,
        double y,
        CBaseShape b,
        bool overlap
    )
    {
        // The name of the case is compared along with the result so that a failure shows which one
        // it was.
        Assert.Equal((what, overlap), (what, CollisionHelper.CheckCollision(a, At(0, 0), b, At(x, y))));
        Assert.Equal((what, overlap), (what, CollisionHelper.CheckCollision(b, At(x, y), a, At(0, 0))));
    }

    [Fact]
    public void In_one_place_only_circles_and_boxes_overlap()
    {
        CBaseShape[] solid = [Circle(1), Box(1, 1), Turned(1, 1, 0)];
        // One shape of each kind, placed at the same point, so distance cannot be the reason for a
        // miss.
        CBaseShape[] all = [new CSegment(), new CRay(), .. solid, new CPolygon { radius = 1 }, new CBaseShape()];
        foreach (CBaseShape a in all)
        foreach (CBaseShape b in all)
        {
            bool overlap = CollisionHelper.CheckCollision(a, At(3, 4), b, At(3, 4));
            // The kinds are part of both tuples to make a failure readable.
            Assert.Equal((a.TypeId, b.TypeId, solid.Contains(a) && solid.Contains(b)), (a.TypeId, b.TypeId, overlap));
        }
    }

    [Fact]
    public void Parts_stand_beside_their_collider_however_it_is_turned()
    {
        var pair = new ColliderPrefab(new CCircle(half));
        // The part stands 3 to the right of its collider and has its own turn of 90 degrees.
        pair.parts.Add(new(new CCircle(half), new(new LVector2(3, 0), 0, 90)));
        var place = new CTransform2D(new LVector2(2, 0), 0, 90);
        LFloat small = 0.1;
        Assert.True(CollisionHelper.CheckCollision(pair, place, new LVector2(2, 0), small));
        Assert.True(CollisionHelper.CheckCollision(pair, place, new LVector2(5, 0), small));
        // Only the place of the collider is added to the part's offset, giving (2 + 3, 0). Turned
        // along with the collider, the part would stand here at (2, -3).
        Assert.False(CollisionHelper.CheckCollision(pair, place, new LVector2(2, -3), small));
        // The region spans x = 5 to 7 and the part reaches to 5.5. Moved on by 1, the region
        // begins at 6 and misses it.
        Assert.True(CollisionHelper.CheckCollision(pair, place, new LVector2(6, 0), LVector2.one, LVector2.up));
        Assert.False(CollisionHelper.CheckCollision(pair, place, new LVector2(7, 0), LVector2.one, LVector2.up));
    }

    /// <summary>
    /// A full turn is taken off only past 360: 370 becomes 10, but 340 + 20 stays 360. Negative
    /// angles keep their sign.
    /// </summary>
    [Theory]
    [InlineData(350, 20, 10)]
    [InlineData(-350, -20, -10)]
    [InlineData(340, 20, 360)]
    public void A_box_turns_on_by_an_angle(int deg, int more, int expected)
    {
        var box = new COBB(LVector2.one, (LFloat)deg);
        box.Rotate(more);
        Assert.Equal(expected, box.deg);
    }

    [Fact]
    public void A_box_knows_its_angle_and_its_axis()
    {
        Assert.Equal(LVector2.up, new COBB(LVector2.one, LFloat.zero).up);
        // Left is a quarter turn in the positive direction here, whereas CTransform2D gives it
        // about -90. The last digit is rounding.
        Assert.Equal(900002, new COBB(LVector2.one, LVector2.left).deg._val);
        // The radius is that of the circle around the box, from the half sizes 3 and 4.
        Assert.Equal(5, new CAABB(new LVector2(3, 4)).radius);
    }
}
