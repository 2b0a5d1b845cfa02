using Lockstep.Logging;
using Lockstep.Math;
using Lockstep.UnsafeCollision2D;

namespace Lockstep.Collision2D;

/// <summary>Finds colliders by their bounds. The tree grows where something lies outside and shrinks again.</summary>
public partial class BoundsQuadTree
{
    private const int MaxGrowths = 21;

    internal readonly LFloat looseness;
    internal readonly LFloat minSize;
    private readonly LFloat initialSize;

    /// <summary>The results of all running queries, used as a stack: nested queries append theirs.</summary>
    private readonly List<ColliderProxy> found = [];

    /// <param name="loosenessVal">The size of a node with the room around it, from 1 to 2 times its own.</param>
    public BoundsQuadTree(LFloat initialWorldSize, LVector2 initialWorldPos, LFloat minNodeSize, LFloat loosenessVal)
    {
        if (initialWorldSize < minNodeSize)
        {
            Debug.Log(
                "Minimum node size must be at least as big as the initial world size. Was: "
                    + $"{minNodeSize} Adjusted to: {initialWorldSize}"
            );
        }
        initialSize = initialWorldSize;
        minSize = LMath.Min(minNodeSize, initialWorldSize);
        looseness = LMath.Clamp(loosenessVal, 1, 2);
        rootNode = new(this, null, initialSize, initialWorldPos);
    }

    public int Count { get; private set; }

    public BoundsQuadTreeNode rootNode { get; private set; }

    /// <summary>All that the tree takes without growing.</summary>
    public LRect GetMaxBounds() => rootNode.GetBounds();

    /// <summary>Adds a collider; false when it is too far away for the tree to grow that large.</summary>
    public bool Add(ColliderProxy obj, LRect objBounds)
    {
        if (Debug.IsTracing)
            Debug.Trace($"ColliderProxy Add {obj.Id} objBounds  {objBounds}");
        for (int growths = 1; !rootNode.Add(obj, objBounds); growths++)
        {
            // Further growths would overflow.
            if (rootNode.BaseLength >= initialSize * (1L << MaxGrowths))
                return false;
            Debug.LogError("Grow");
            rootNode = rootNode.Grow(objBounds.center - rootNode.Center);
            if (growths < MaxGrowths)
                continue;
            Debug.LogError(
                $"Aborted Add operation as it seemed to be going on forever ({growths - 1}) "
                    + "attempts at growing the octree."
            );
            return false;
        }
        Count++;
        return true;
    }

    /// <summary>The node that contains the collider, in any tree; null for none.</summary>
    public BoundsQuadTreeNode? GetNode(ColliderProxy obj) => obj.Node;

    /// <summary>Removes the collider from the tree that contains it; false if none does.</summary>
    public bool Remove(ColliderProxy obj)
    {
        if (Debug.IsTracing)
            Debug.Trace($"ColliderProxy Remove {obj.Id} ");
        if (obj.Node == null)
            return false;
        BoundsQuadTree tree = obj.Node.Tree;
        obj.Node.Remove(obj);
        tree.Count--;
        tree.rootNode = tree.rootNode.ShrinkIfPossible(tree.initialSize);
        return true;
    }

    /// <summary>Keeps the collider under new bounds; false as for <see cref="Add"/>.</summary>
    public bool UpdateObj(ColliderProxy obj, LRect bound)
    {
        if (Debug.IsTracing)
            Debug.Trace($"ColliderProxy UpdateObj {obj.Id} objBounds  {bound}");
        if (obj.Node?.Tree == this && obj.Node.Update(obj, bound))
            return true;
        if (obj.Node != null)
            Remove(obj);
        return Add(obj, bound);
    }

    /// <inheritdoc cref="BoundsQuadTreeNode.Overlapping"/>
    public Overlaps Overlapping(LRect area) => rootNode.Overlapping(area);

    public void GetColliding(List<ColliderProxy> collidingWith, LRect checkBounds) =>
        rootNode.GetColliding(checkBounds, collidingWith);

    /// <inheritdoc cref="BoundsQuadTreeNode.IsColliding"/>
    public bool IsColliding(ColliderProxy obj, LRect checkBounds) => rootNode.IsColliding(obj, checkBounds);

    public void CheckCollision(LRect checkBounds, FuncCollision callback) =>
        rootNode.CheckCollision(checkBounds, callback);

    public void CheckCollision(LVector2 pos, LFloat radius, FuncCollision callback) =>
        CheckCollision(LRect.CreateRect(pos, new(radius, radius)), callback);

    /// <inheritdoc cref="BoundsQuadTreeNode.CheckCollision(Ray2D, LFloat, out LFloat, out int)"/>
    public bool Raycast(Ray2D checkRay, LFloat maxDistance, out LFloat t, out int id) =>
        rootNode.CheckCollision(checkRay, maxDistance, out t, out id);

    /// <summary>
    /// The results of a query. Colliders may be added, moved and removed during the iteration: later ones aren't
    /// included, and removed ones are skipped.
    /// </summary>
    public ref struct Overlaps
    {
        private readonly BoundsQuadTree tree;
        private readonly int first;
        private readonly int end;
        private int next;

        internal Overlaps(BoundsQuadTreeNode node, LRect area)
        {
            tree = node.Tree;
            first = next = tree.found.Count;
            node.GetColliding(area, tree.found);
            end = tree.found.Count;
        }

        public ColliderProxy Current { get; private set; } = null!;

        public readonly Overlaps GetEnumerator() => this;

        public bool MoveNext()
        {
            while (next < end)
            {
                Current = tree.found[next++];
                if (Current.Node?.Tree == tree)
                    return true;
            }
            return false;
        }

        public readonly void Dispose() => tree.found.RemoveRange(first, end - first);
    }
}
