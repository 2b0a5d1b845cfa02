using System.Runtime.InteropServices;
using Lockstep.Math;

namespace Lockstep.Collision;

public partial class BVH
{
    private const int BucketCount = 12;
    private const int FewShapes = 4;

    /// <summary>The cost of testing a node's box, relative to that of testing a shape.</summary>
    private static readonly LFloat stepCost = LFloat.one / 8;

    /// <summary>Ray tests round, and a ray that just touches a sphere must hit its box too.</summary>
    private static readonly LVector3 margin = LVector3.one * LFloat.FromRaw(200);

    private readonly record struct Item(BaseShape Shape, AABB Bounds)
    {
        public LVector3 Center { get; } = Bounds.c;
    }

    private readonly record struct Bucket(int Count, AABB? Bounds)
    {
        /// <summary>The surface area heuristic: larger boxes are hit, and their contents tested, more often.</summary>
        public LFloat Cost => Bounds == null ? LFloat.zero : Bounds.SurfaceArea() * Count;

        public static Bucket operator +(Bucket a, Bucket b) =>
            a.Bounds == null ? b
            : b.Bounds == null ? a
            : new(a.Count + b.Count, Utils.Union(a.Bounds, b.Bounds));
    }

    /// <summary>How many shapes a leaf has at most.</summary>
    public int maxPrimsInNode { get; private set; } = FewShapes;

    /// <summary>Rebuilds the tree for other shapes, with at most <paramref name="mp"/> in a leaf.</summary>
    /// <param name="sm">Not used: the name of a way to split groups. There is only one.</param>
    public void InitBVHAccel(IEnumerable<BaseShape> p, int mp = FewShapes, string sm = "")
    {
        maxPrimsInNode = LMath.Min(byte.MaxValue, mp);
        List<Item> items = [.. p.Select(static shape => new Item(shape, FindBounds(shape)))];
        nodes.Clear();
        Shapes = [];
        if (items.Count > 0)
            Build(CollectionsMarshal.AsSpan(items));
    }

    /// <summary>The bounding box of a shape; for shapes without one, the box around their bound sphere.</summary>
    private static AABB FindBounds(BaseShape shape)
    {
        if ((shape.GetBound() ?? shape as AABB) is { } box)
            return box;
        BoundSphere sphere = shape.GetBoundSphere();
        LVector3 reach = new LVector3(sphere.r, sphere.r, sphere.r) + margin;
        return new(sphere.c - reach, sphere.c + reach);
    }

    private void Build(Span<Item> items)
    {
        AABB bounds = items[0].Bounds;
        foreach (Item item in items[1..])
            bounds = Utils.Union(bounds, item.Bounds);

        int index = nodes.Count;
        nodes.Add(default);
        int half = Divide(items, bounds, out int axis);
        if (half == 0)
        {
            nodes[index] = new(bounds.min, bounds.max, Shapes.Count, (byte)items.Length, 0);
            foreach (Item item in items)
                Shapes.Add(item.Shape);
            return;
        }
        Build(items[..half]);
        nodes[index] = new(bounds.min, bounds.max, nodes.Count, 0, (byte)axis);
        Build(items[half..]);
    }

    /// <summary>Moves the first half to the front and returns its size; 0 to keep the group as a leaf.</summary>
    private int Divide(Span<Item> items, AABB bounds, out int axis)
    {
        var centers = new AABB(items[0].Center, items[0].Center);
        foreach (Item item in items)
            centers = Utils.Union(centers, item.Center);
        int along = axis = centers.MaximumExtent();
        int middle = items.Length / 2;
        if (centers.min[along] == centers.max[along])
            return items.Length <= maxPrimsInNode ? 0 : middle;
        if (items.Length > FewShapes)
            return DivideByCost(items, bounds, centers, along);
        Algorithm.NthElement(items, middle, (a, b) => a.Center[along].CompareTo(b.Center[along]));
        return middle;
    }

    /// <summary>Splits a group where the surface area heuristic gives the lowest cost.</summary>
    private int DivideByCost(Span<Item> items, AABB bounds, AABB centers, int axis)
    {
        LFloat start = centers.min[axis];
        LFloat length = centers.max[axis] - start;
        int BucketOf(Item item) =>
            LMath.Min(((item.Center[axis] - start) / length * BucketCount).ToInt(), BucketCount - 1);

        var buckets = new Bucket[BucketCount];
        foreach (Item item in items)
            buckets[BucketOf(item)] += new Bucket(1, item.Bounds);

        // The contents on the far side of each possible cut.
        var beyond = new Bucket[BucketCount];
        for (int i = BucketCount - 1; i > 0; i--)
            beyond[i - 1] = beyond[i] + buckets[i];

        int cut = 0;
        LFloat least = LFloat.MaxValue;
        Bucket before = default;
        for (int i = 0; i < BucketCount - 1; i++)
        {
            before += buckets[i];
            LFloat cost = (before.Cost + beyond[i].Cost) / bounds.SurfaceArea();
            if (cost < least)
                (cut, least) = (i, cost);
        }
        bool isWorthIt = items.Length > maxPrimsInNode || least + stepCost < items.Length;
        return isWorthIt ? Algorithm.Partition(items, item => BucketOf(item) <= cut) : 0;
    }
}
