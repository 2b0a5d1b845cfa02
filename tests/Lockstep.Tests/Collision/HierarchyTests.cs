/*
 * Checks the bounding volume hierarchy against a plain loop over its shapes, and the partition
 * helpers in Lockstep.Algorithm against sorted copies. The random tests draw shapes, rays and
 * arrays from one seeded generator, so a failing run can be repeated. Positions are drawn as raw
 * fixed-point numbers, where 10000 is 1. The remaining tests pin hand-picked cases: equal centres,
 * an empty tree, a grazing ray and part of a list.
 */
using Lockstep.Collision;
using Lockstep.Math;

public class HierarchyTests
{
    private readonly System.Random chance = new(5);

    private LVector3 Anywhere(int reach)
    {
        long Next() => chance.Next(-reach * 10000, reach * 10000);
        return LVector3.FromRaw(Next(), Next(), Next());
    }

    private Ray AnyRay(int reach)
    {
        // Three of the five ways run along an axis, where two components of the direction are
        // zero. Both random ways are drawn on each call, even if another is picked.
        LVector3[] ways =
        [
            LVector3.right,
            LVector3.up,
            -LVector3.forward,
            Anywhere(1).normalized,
            Anywhere(1).normalized,
        ];
        return new(Anywhere(reach), ways[chance.Next(ways.Length)]);
    }

    private BaseShape AnyShape(int kind, int reach)
    {
        LVector3 place = Anywhere(reach);
        // x and y stay below 4 while z is exactly 0 or 1, so about half of the boxes are flat. A
        // sphere uses only x, as its radius.
        LVector3 size = LVector3.FromRaw(chance.Next(40000), chance.Next(40000), chance.Next(2) * 10000);
        return kind switch
        {
            0 => new Sphere(place, size.x),
            1 => new AABB(place, place + size),
            _ => new OBB
            {
                c = place,
                e = size,
                u = LAxis3D.identity,
            },
        };
    }

    /// <summary>
    /// A perGroup of 300 exceeds the 200 shapes built, and a reach of 100 spreads them thinly.
    /// </summary>
    [Theory]
    [InlineData(0, 15, 4)]
    [InlineData(0, 100, 1)]
    [InlineData(1, 15, 300)]
    [InlineData(2, 15, 4)]
    public void Rays_hit_what_they_hit_one_by_one(int kind, int reach, int perGroup)
    {
        var hierarchy = new BVH();
        hierarchy.InitBVHAccel([.. Enumerable.Range(0, 200).Select(_ => AnyShape(kind, reach))], perGroup);
        int hits = 0;
        for (int i = 0; i < 4000; i++)
        {
            Ray ray = AnyRay(reach);
            LFloat nearest = LFloat.MaxValue;
            foreach (BaseShape shape in hierarchy.Shapes)
            {
                if (shape.TestWith(ray, out LFloat distance))
                    nearest = LMath.Min(nearest, distance);
            }
            bool hit = nearest < LFloat.MaxValue;
            hits += hit ? 1 : 0;
            // Starts at the same value as nearest, so on a miss the comparison below also shows
            // that Intersect left it alone.
            LFloat isect = LFloat.MaxValue;
            Assert.Equal(hit, hierarchy.Intersect(ray, ref isect));
            Assert.Equal(nearest, isect);
            // The upper limit is exclusive: a nearest hit at exactly 5 is expected to count as
            // none.
            Assert.Equal(nearest < 5, hierarchy.IntersectP(ray, 0, 5));
        }
        // Without a fair share of both hits and misses the comparisons above would prove little.
        Assert.InRange(hits, 50, 3950);
    }

    [Fact]
    public void Shapes_in_one_place_and_none_at_all_are_fine()
    {
        var hierarchy = new BVH();
        var ray = new Ray(LVector3.zero, LVector3.right);
        Assert.Null(hierarchy.FindNearest(ray, out _));
        hierarchy.InitBVHAccel([.. Enumerable.Range(1, 50).Select(r => new Sphere(new(100, 0, 0), r))]);
        // All centres are at x = 100, so the ball of radius 50, added last, has the nearest
        // surface at 100 - 50 = 50.
        Assert.Equal(hierarchy.Shapes[^1], hierarchy.FindNearest(ray, out LFloat distance));
        Assert.Equal(50, distance);
        hierarchy.InitBVHAccel([]);
        Assert.Null(hierarchy.FindNearest(ray, out _));
    }

    [Fact]
    public void A_ray_that_only_just_touches_a_ball_finds_its_box()
    {
        // The ray passes 0.014 from the centre, outside the radius of 0.01. Cut to four digits,
        // both squares (0.000196 and 0.0001) are 0.0001, so the shape reports a hit and its box in
        // the tree must not rule the ray out first.
        var speck = new Sphere(LVector3.zero, 0.01);
        var ray = new Ray(new(-5, 0.014, 0), LVector3.right);
        Assert.True(speck.TestWith(ray)); // It rounds in favour of the ray.
        var hierarchy = new BVH();
        hierarchy.InitBVHAccel([speck]);
        Assert.Equal(speck, hierarchy.FindNearest(ray, out _));
    }

    [Fact]
    public void Partitions_put_each_value_on_its_side()
    {
        for (int i = 0; i < 2000; i++)
        {
            // Up to 11 values from 0 to 5 make duplicates common, so neighbours of the nth element
            // may equal it.
            int[] data = [.. Enumerable.Range(0, chance.Next(1, 12)).Select(_ => chance.Next(6))];
            int[] sorted = [.. data.Order()];
            int nth = chance.Next(data.Length);
            Assert.Equal(sorted[nth], Lockstep.Algorithm.NthElement(data, nth, (a, b) => a - b));
            Assert.Equal(sorted[nth], data[nth]);
            Assert.All(data[..nth], value => Assert.True(value <= data[nth]));
            Assert.All(data[nth..], value => Assert.True(value >= data[nth]));

            // The result is the index of the first value that fails the test. As it equals the
            // number of passing values, checking the left side is enough.
            int cut = Lockstep.Algorithm.Partition(data, value => value < 3);
            Assert.Equal(sorted.Count(value => value < 3), cut);
            Assert.All(data[..cut], value => Assert.True(value < 3));
        }
    }

    [Fact]
    public void A_part_of_a_list_is_partitioned_without_the_rest()
    {
        List<int> data = [9, 5, 1, 4, 2, 3, 0];
        // Start and end bound the half-open range 1 to 6, and nth is an index into the whole list.
        // The range 5, 1, 4, 2, 3 sorts to 1, 2, 3, 4, 5, which puts 3 at index 3.
        Assert.Equal(3, Lockstep.Algorithm.NthElement(data, 1, 3, 6, (a, b) => a - b));
        Assert.Equal((9, 3, 0), (data[0], data[3], data[6]));
        Assert.Equal(3, Lockstep.Algorithm.Partition(data, 1, 6, value => value < 3));
        Assert.Equal([1, 2], data[1..3].Order());
        Lockstep.Algorithm.Swap(data, 0, 6);
        Assert.Equal((0, 9), (data[0], data[6]));
    }
}
