using Lockstep.Math;
using Lockstep.UnsafeCollision2D;

namespace Lockstep.Collision2D;

/// <summary>
/// A square node of the tree. It has a margin for objects that extend beyond it, so that a moving object changes its
/// node only occasionally.
/// </summary>
/// <remarks>
/// Queries return objects in the order of the tree, which must be the same on all clients. So the order in which
/// objects move between nodes must not change either.
/// </remarks>
public partial class BoundsQuadTreeNode
{
    private const int MaxEntries = 6;
    private const int ChildCount = 4;

    private readonly record struct Entry(ColliderProxy Obj, LRect Bounds);

    private readonly List<Entry> objects = [];
    private LRect bounds;
    private BoundsQuadTreeNode? parent;
    private BoundsQuadTreeNode[]? children;

    internal BoundsQuadTreeNode(BoundsQuadTree tree, BoundsQuadTreeNode? parent, LFloat baseLength, LVector2 center)
    {
        Tree = tree;
        this.parent = parent;
        Place(baseLength, center);
    }

    public BoundsQuadTree Tree { get; }
    public LVector2 Center { get; private set; }
    public LFloat BaseLength { get; private set; }

    /// <summary>Lower left, lower right, upper left, upper right; none in a leaf.</summary>
    public IReadOnlyList<BoundsQuadTreeNode> Children => children ?? [];
    public bool HasChildren => children != null;

    /// <summary>The region of the node with the room around it.</summary>
    public LRect GetBounds() => bounds;

    /// <summary>Whether bounds fit into the node. Those that end at its upper edges don't.</summary>
    public bool ContainBound(LRect bound) => Encapsulates(bounds, bound);

    /// <summary>The number of the quarter in which a point lies.</summary>
    public int BestFitChild(LVector2 point) => (point._x > Center._x ? 1 : 0) + (point._y > Center._y ? 2 : 0);

    /// <summary>Whether anything lies in here or in a quarter of it.</summary>
    public bool HasAnyObjects()
    {
        if (objects.Count > 0)
            return true;
        foreach (BoundsQuadTreeNode child in children ?? [])
        {
            if (child.HasAnyObjects())
                return true;
        }
        return false;
    }

    /// <summary>Adds a collider; false when its bounds don't fit in this node.</summary>
    internal bool Add(ColliderProxy obj, LRect objBounds)
    {
        if (!ContainBound(objBounds))
            return false;
        SubAdd(new(obj, objBounds));
        return true;
    }

    /// <summary>False when the new bounds of something in this node don't fit any more.</summary>
    internal bool Update(ColliderProxy obj, LRect objBounds)
    {
        if (!ContainBound(objBounds))
            return false;
        objects[IndexOf(obj)] = new(obj, objBounds);
        return true;
    }

    /// <summary>Removes a collider from this node, and merges child nodes that are no longer needed.</summary>
    internal void Remove(ColliderProxy obj)
    {
        objects.RemoveAt(IndexOf(obj));
        obj.Node = null;
        for (BoundsQuadTreeNode? node = this; node != null; node = node.parent)
        {
            if (node.ShouldMerge())
                node.Merge();
        }
    }

    /// <summary>A new root of twice the size, extended in a direction, with this node as a child.</summary>
    internal BoundsQuadTreeNode Grow(LVector2 direction)
    {
        LFloat half = BaseLength / 2;
        var way = new LVector2(direction._x >= 0 ? half : -half, direction._y >= 0 ? half : -half);
        var root = new BoundsQuadTreeNode(Tree, null, BaseLength * 2, Center + way);

        // This node keeps no reference to its parent, so merging stops here.
        if (HasAnyObjects())
            root.MakeChildren()[root.BestFitChild(Center)] = this;
        return root;
    }

    /// <summary>The new root if all objects are in one quarter of this node; otherwise this node.</summary>
    internal BoundsQuadTreeNode ShrinkIfPossible(LFloat minLength)
    {
        int best = BaseLength < minLength * 2 ? -1 : FindOnlyQuarter();
        if (best < 0)
            return this;
        if (children == null)
        {
            Place(BaseLength / 2, ChildCenter(best));
            return this;
        }
        BoundsQuadTreeNode root = children[best];
        root.parent = null;
        foreach (Entry entry in objects)
            root.SubAdd(entry);
        return root;
    }

    private void Place(LFloat baseLength, LVector2 center)
    {
        BaseLength = baseLength;
        Center = center;
        bounds = LooseBounds(center, baseLength);
    }

    private LRect LooseBounds(LVector2 center, LFloat baseLength)
    {
        LFloat length = Tree.looseness * baseLength;
        var size = new LVector2(length, length);
        return new(center - size / 2, size);
    }

    private static bool Encapsulates(LRect outer, LRect inner) =>
        outer.Contains(inner.min) && outer.Contains(inner.max);

    private LVector2 ChildCenter(int child)
    {
        LFloat quarter = BaseLength / 4;
        return Center + new LVector2(child % 2 == 0 ? -quarter : quarter, child < 2 ? -quarter : quarter);
    }

    private BoundsQuadTreeNode[] MakeChildren()
    {
        children = new BoundsQuadTreeNode[ChildCount];
        for (int i = 0; i < ChildCount; i++)
            children[i] = new(Tree, this, BaseLength / 2, ChildCenter(i));
        return children;
    }

    private void SubAdd(Entry entry)
    {
        if (children == null && objects.Count >= MaxEntries && BaseLength / 2 >= Tree.minSize)
            Split();
        if (!MoveDown(entry))
            Store(entry);
    }

    private void Split()
    {
        MakeChildren();
        for (int i = objects.Count - 1; i >= 0; i--)
        {
            if (MoveDown(objects[i]))
                objects.RemoveAt(i);
        }
    }

    private bool MoveDown(Entry entry)
    {
        BoundsQuadTreeNode? child = children?[BestFitChild(entry.Bounds.center)];
        if (child == null || !child.ContainBound(entry.Bounds))
            return false;
        child.SubAdd(entry);
        return true;
    }

    private void Store(Entry entry)
    {
        objects.Add(entry);
        entry.Obj.Node = this;
    }

    private bool ShouldMerge()
    {
        if (children == null)
            return false;
        int count = objects.Count;
        foreach (BoundsQuadTreeNode child in children)
        {
            if (child.children != null)
                return false;
            count += child.objects.Count;
        }
        return count <= MaxEntries;
    }

    private void Merge()
    {
        foreach (BoundsQuadTreeNode child in children!)
        {
            for (int i = child.objects.Count - 1; i >= 0; i--)
                Store(child.objects[i]);
        }
        children = null;
    }

    /// <summary>The child in which everything is or would fit; -1 when there is none, or nothing at all.</summary>
    private int FindOnlyQuarter()
    {
        int best = -1;
        foreach (Entry entry in objects)
        {
            int child = BestFitChild(entry.Bounds.center);
            bool fits = Encapsulates(LooseBounds(ChildCenter(child), BaseLength / 2), entry.Bounds);
            if (!fits || best >= 0 && child != best)
                return -1;
            best = child;
        }
        for (int i = 0; i < children?.Length; i++)
        {
            if (!children[i].HasAnyObjects())
                continue;
            if (best >= 0 && i != best)
                return -1;
            best = i;
        }
        return best;
    }

    private int IndexOf(ColliderProxy obj)
    {
        int index = 0;
        while (objects[index].Obj != obj)
            index++;
        return index;
    }
}
