using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>A bounding volume hierarchy: finds which of many static shapes a ray hits.</summary>
public partial class BVH
{
    /// <summary>A box around shapes. The first child is the next node; moved shapes need a new build.</summary>
    /// <param name="Next">The index of the second child; in a leaf, of its first shape.</param>
    /// <param name="Count">The shapes of such a group, otherwise 0.</param>
    /// <param name="Axis">The axis along which the children were split.</param>
    private readonly record struct Node(LVector3 Min, LVector3 Max, int Next, byte Count, byte Axis);

    private readonly List<Node> nodes = [];

    /// <summary>The shapes, sorted so that those of a leaf are adjacent.</summary>
    public List<BaseShape> Shapes { get; private set; } = [];

    /// <summary>Whether a ray hits anything between two distances, counted in lengths of its direction.</summary>
    public bool IntersectP(Ray ray, LFloat tmin, LFloat tmax) => FindNearest(ray, tmin, ref tmax) != null;

    /// <param name="isect">The distance of the nearest hit; stays without one.</param>
    public bool Intersect(Ray ray, ref LFloat isect)
    {
        if (FindNearest(ray, out LFloat distance) == null)
            return false;
        isect = distance;
        return true;
    }

    /// <summary>The shape that a ray hits first, or null.</summary>
    public BaseShape? FindNearest(Ray ray, out LFloat distance)
    {
        distance = LFloat.MaxValue;
        return FindNearest(ray, LFloat.zero, ref distance);
    }

    private BaseShape? FindNearest(Ray ray, LFloat from, ref LFloat to)
    {
        if (nodes.Count == 0)
            return null;
        var search = new Search(ray, from, to);
        Visit(0, ref search);
        to = search.To;
        return search.Nearest;
    }

    private void Visit(int index, ref Search search)
    {
        Node node = nodes[index];
        if (!search.Meets(node))
            return;
        for (int i = 0; i < node.Count; i++)
            search.Test(Shapes[node.Next + i]);
        if (node.Count > 0)
            return;

        // The nearer child comes first: a hit there may make the other one unnecessary.
        bool isBackwards = search.Ray.d[node.Axis] < LFloat.zero;
        Visit(isBackwards ? node.Next : index + 1, ref search);
        Visit(isBackwards ? index + 1 : node.Next, ref search);
    }

    private struct Search(Ray ray, LFloat from, LFloat to)
    {
        private readonly LVector3 o = ray.o;
        private readonly LVector3 d = ray.d;
        private readonly LVector3 inverse = new(LFloat.one / ray.d.x, LFloat.one / ray.d.y, LFloat.one / ray.d.z);

        public readonly Ray Ray => ray;

        /// <summary>The distance of the nearest hit so far.</summary>
        public LFloat To { get; private set; } = to;

        public BaseShape? Nearest { get; private set; }

        public void Test(BaseShape shape)
        {
            if (shape.TestWith(ray, out LFloat distance) && distance >= from && distance < To)
                (Nearest, To) = (shape, distance);
        }

        public readonly bool Meets(in Node node)
        {
            LFloat enter = from;
            LFloat leave = To;
            return Slab.Cut(o.x, d.x, inverse.x, node.Min.x, node.Max.x, ref enter, ref leave)
                && Slab.Cut(o.y, d.y, inverse.y, node.Min.y, node.Max.y, ref enter, ref leave)
                && Slab.Cut(o.z, d.z, inverse.z, node.Min.z, node.Max.z, ref enter, ref leave);
        }
    }
}
