/*
 * Tests the loose quadtree that finds colliders by their bounds: when leaves split and merge, when
 * the root grows and shrinks, and what queries return. The fixed cases start from a root of length
 * 64 around zero and read rootNode directly to see its structure. The seeded test instead drives
 * the tree through thousands of random changes and compares its answers with a plain dictionary
 * that is searched in full. Growth is observed through the log, which WorldTest collects in
 * Logged.
 */
using Engine;
using Lockstep.Collision2D;
using Lockstep.Math;
using Lockstep.UnsafeCollision2D;

public class BoundsQuadTreeTests : WorldTest
{
    private static readonly LVector2 tiny = new(LFloat.half, LFloat.half);

    /// <summary>
    /// The root covers -32 to 32, and the looseness 1.25 lets it hold bounds out to 40. Its nodes
    /// are not split below length 1.
    /// </summary>
    private readonly BoundsQuadTree tree = new(64, LVector2.zero, 1, 1.25);

    private ColliderProxy Add(LFloat x, LFloat y)
    {
        var collider = new ColliderProxy();
        Assert.True(tree.Add(collider, LRect.CreateRect(new(x, y), tiny)));
        return collider;
    }

    /// <summary>
    /// The tree fills the list it is given. Checking for duplicates here means that a collider
    /// reported from two nodes fails whichever test is asking.
    /// </summary>
    private static List<ColliderProxy> Find(BoundsQuadTree tree, LRect area)
    {
        List<ColliderProxy> found = [];
        tree.GetColliding(found, area);
        Assert.Distinct(found);
        return found;
    }

    [Fact]
    public void The_seventh_entry_splits_a_leaf_and_its_leaving_mends_it()
    {
        // The six stand at x = -20, -12, -4, 4, 12 and 20, three to each side of the centre, which
        // is as many as an unsplit leaf takes.
        ColliderProxy[] colliders = [.. Enumerable.Range(0, 6).Select(i => Add(-20 + i * 8, 10))];
        Assert.Empty(tree.rootNode.Children);
        ColliderProxy seventh = Add(20, -10);
        Assert.Equal(4, tree.rootNode.Children.Count);

        // The root's own entries come first, then those of each quarter. The split moved them there in reverse order.
        Assert.Equal(
            [seventh, colliders[2], colliders[1], colliders[0], colliders[5], colliders[4], colliders[3]],
            Find(tree, LRect.CreateRect(LVector2.zero, new(32, 32)))
        );
        // Six entries fit into one leaf again, so the quarters are merged back into the root.
        tree.Remove(colliders[0]);
        Assert.Empty(tree.rootNode.Children);
        Assert.Equal(6, tree.Count);
    }

    [Fact]
    public void Small_leaves_take_any_number()
    {
        // A split would make quarters of length 0.5, below the minimum of 1, so the root stays a
        // leaf even with twenty entries.
        var small = new BoundsQuadTree(1, LVector2.zero, 1, 2);
        for (int i = 0; i < 20; i++)
            small.Add(new(), LRect.CreateRect(LVector2.zero, LVector2.half));
        Assert.Empty(small.rootNode.Children);
    }

    [Fact]
    public void What_reaches_an_upper_edge_makes_the_tree_grow_towards_it()
    {
        Add(0, 0);
        // The upper edge is excluded: bounds that end exactly at the loose limit of 40 do not fit.
        // The root doubles once, and its centre moves by half the old length towards them.
        tree.Add(new(), LRect.MinMaxRect(0, 0, 40, 40));
        Assert.Equal((128, new LVector2(32, 32)), (tree.rootNode.BaseLength, tree.rootNode.Center));
        Assert.Equal(["Grow"], Logged.Select(entry => entry.Text.Split('\n')[0]));
    }

    [Fact]
    public void A_grown_tree_shrinks_to_the_quarter_that_is_left()
    {
        ColliderProxy first = Add(0, 0);
        // These lie between -90 and -69 in x and between -81 and -60 in y. The first makes the
        // root double towards the lower left, with its new centre at (-32, -32).
        ColliderProxy[] others = [.. Enumerable.Range(0, 8).Select(i => Add(-90 + i * 3, -60 - i * 3))];
        Assert.Equal(128, tree.rootNode.BaseLength);

        // One that fits no quarter lies in the root and stays there when it moves into one.
        var traveller = new ColliderProxy();
        // It spans -52 to -12 on both axes. The loose lower left quarter ends at -24 and its
        // neighbours begin at -40, so none can hold it.
        tree.Add(traveller, LRect.CreateRect(new(-32, -32), new(20, 20)));
        tree.UpdateObj(traveller, LRect.CreateRect(new(-40, -90), tiny));
        // With the entry at zero gone, what remains lies in the lower left quarter, which becomes
        // the root. The traveller is still stored in the old root and must be carried over by its
        // current bounds.
        tree.Remove(first);
        Assert.Equal((64, new LVector2(-64, -64)), (tree.rootNode.BaseLength, tree.rootNode.Center));

        tree.Remove(others[0]);
        tree.Remove(others[1]);
        tree.Remove(others[3]);
        // Five of the others and the traveller are left, and six entries are few enough for one
        // leaf.
        Assert.Empty(tree.rootNode.Children);
        tree.UpdateObj(others[2], LRect.CreateRect(new(-50, -50), tiny));
        Assert.Equal([others[2]], Find(tree, LRect.CreateRect(new(-50, -50), tiny)));
        Assert.Equal(6, Find(tree, LRect.CreateRect(LVector2.zero, new(99, 99))).Count);
        Assert.Equal([traveller], Find(tree, LRect.CreateRect(new(-40, -90), tiny)));
        // Some of these were removed before, so removing an absent collider must do no harm. The
        // root then stays at 64 although just one entry is left.
        Array.ForEach(others, other => tree.Remove(other));
        Assert.Equal((1, 64), (tree.Count, tree.rootNode.BaseLength));
    }

    [Fact]
    public void The_tree_gives_up_on_what_is_too_far_away()
    {
        LFloat far = 1_000_000_000_000;
        // Growing ends after 21 doublings, far short of the target, and Add returns false. The
        // root keeps the size it has reached, 64 * 2^21 = 134217728, though nothing was stored.
        Assert.False(tree.Add(new(), LRect.CreateRect(new(far, 0), tiny)));
        Assert.Equal(0, tree.Count);
        Assert.Equal(64L << 21, tree.rootNode.BaseLength);
        Assert.Equal(21, Logged.Count(entry => entry.Text.StartsWith("Grow")));
        Assert.Contains("forever (20) attempts", Logged[^1].Text);
    }

    [Fact]
    public void Pairs_are_told_to_whoever_asks_for_them()
    {
        ColliderProxy[] colliders = [Add(0, 0), Add(0, 0), Add(0, 0), Add(20, 20)];
        // The two delegates are static and shared by other trees, so the test saves them and puts
        // them back in a finally block.
        List<(ColliderProxy, ColliderProxy)> pairs = [];
        (BoundsQuadTree.FuncCheckCanCollide filter, BoundsQuadTree.FuncOnCollide listener) = (
            BoundsQuadTree.FuncCanCollide,
            BoundsQuadTree.funcOnCollide
        );
        try
        {
            // The test's listener is not set yet, so this call adds no pair.
            tree.CheckCollision(colliders[0], LRect.CreateRect(LVector2.zero, tiny));
            // The filter gets the stored collider first, the listener gets it second. The filter
            // would let the first collider meet itself, so the single expected pair also shows
            // that the tree leaves out the one that asks.
            BoundsQuadTree.FuncCanCollide = (stored, asked) => stored != colliders[1] && asked == colliders[0];
            BoundsQuadTree.funcOnCollide = (asked, stored) => pairs.Add((asked, stored));
            tree.CheckCollision(colliders[0], LRect.CreateRect(LVector2.zero, tiny));
        }
        finally
        {
            (BoundsQuadTree.FuncCanCollide, BoundsQuadTree.funcOnCollide) = (filter, listener);
        }
        Assert.Equal([(colliders[0], colliders[2])], pairs);
    }

    [Theory]
    [InlineData(1, 60)]
    [InlineData(2, 60)]
    [InlineData(3, 2000)]
    [InlineData(4, 2000)]
    public void Queries_answer_as_if_everything_were_looked_at(int seed, int reach)
    {
        Log.Enabled = false; // It grows often.
        var chance = new System.Random(seed);
        var bounds = new Dictionary<ColliderProxy, LRect>();
        for (int step = 0; step < 6000; step++)
        {
            // Mostly adds colliders at first, and removes them towards the end.
            bool fills = chance.Next(6000) > step;
            ColliderProxy? old = bounds.Count > 0 ? bounds.Keys.ElementAt(chance.Next(bounds.Count)) : null;
            // While filling, a third of the steps add, a third move and a third do nothing.
            // Otherwise half of them move and half remove.
            if (old == null || fills && chance.Next(3) == 0)
                Put(new());
            else if (chance.Next(2) == 0)
                Put(old);
            else if (!fills)
                Assert.True(tree.Remove(old) && bounds.Remove(old));
            Assert.Equal(bounds.Count, tree.Count);
            if (step % 10 == 0)
                Compare();
        }
        // The tree is emptied completely and then filled again, to show that it stays usable.
        foreach (ColliderProxy collider in bounds.Keys)
            Assert.True(tree.Remove(collider));
        bounds.Clear();
        Compare();
        Put(new());
        Compare();
        Log.Enabled = true;

        // UpdateObj also adds a collider the tree does not know yet, so this serves both for new
        // ones and for moves.
        void Put(ColliderProxy collider)
        {
            // Some jump, others move on a little.
            LRect area =
                bounds.TryGetValue(collider, out LRect before) && chance.Next(2) == 0
                    ? new(before.position + Anywhere(1), before.size)
                    : LRect.CreateRect(Anywhere(reach), new(chance.Next(1, 5), chance.Next(1, 5)));
            bounds[collider] = area;
            Assert.True(tree.UpdateObj(collider, area));
        }

        void Compare()
        {
            LRect area = LRect.CreateRect(Anywhere(reach), new(chance.Next(reach), chance.Next(reach)));
            Assert.Equal(
                bounds.Where(entry => entry.Value.Overlaps(area)).Select(entry => entry.Key).ToHashSet(),
                Find(tree, area).ToHashSet()
            );
            // Without any collider there is nobody to ask for, so this check is skipped.
            if (bounds.Keys.FirstOrDefault() is { } first)
            {
                bool isMet = bounds.Any(entry => entry.Key != first && entry.Value.Overlaps(bounds[first]));
                Assert.Equal(isMet, tree.IsColliding(first, bounds[first]));
            }
            var ray = new Ray2D(Anywhere(reach), chance.Next(4) == 0 ? LVector2.up : Anywhere(1));
            // The limit is also the distance reported for a miss, so starting from it gives the
            // expected value in both cases. A box further away than 100 does not change it.
            LFloat nearest = 100;
            foreach (LRect box in bounds.Values)
            {
                if (box.IntersectRay(ray, out LFloat distance))
                    nearest = LMath.Min(nearest, distance);
            }
            Assert.Equal(nearest < 100, tree.Raycast(ray, 100, out LFloat t, out _));
            Assert.Equal(nearest, t);
        }

        // Draws raw values, 10000 to one: a reach of 60 gives coordinates from -60 to just below
        // 60.
        LVector2 Anywhere(int reach) =>
            new(true, chance.Next(-reach * 10000, reach * 10000), chance.Next(-reach * 10000, reach * 10000));
    }
}
