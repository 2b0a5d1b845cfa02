/*
 * Tests the flat collision system from the outside: colliders are added with a layer type, the
 * system is stepped, and the events they hear are compared as text. DoStart comes first and states
 * which layer types each layer type looks for. Add hooks a listener to a collider that writes into
 * heard, and Step clears that list, updates the system and returns what was written. Two seeded
 * tests follow: one compares the events with a plain check of each pair, the other changes the
 * system from within its own events.
 */
using Engine;
using Lockstep.Collision2D;
using Lockstep.Math;

public class FlatCollisionTests : WorldTest
{
    private const int Bodies = 60;

    private readonly CollisionSystem system = new();
    private readonly List<string> heard = [];

    private ColliderProxy Add(CBaseShape shape, LVector2 place, int layer, bool isStatic = false)
    {
        var collider = new ColliderProxy { LayerType = layer, IsStatic = isStatic };
        collider.Init(new(shape), place);
        // Reads as "listener < other type", so the first number is the collider that was told.
        collider.OnTriggerEvent += (other, type) => heard.Add($"{collider.Id} < {other.Id} {type}");
        system.AddCollider(collider);
        return collider;
    }

    private string[] Step()
    {
        heard.Clear();
        system.DoUpdate(0);
        return [.. heard];
    }

    /// <summary>
    /// The counter is static and would run on from test to test. The expected texts need ids that
    /// start at 0.
    /// </summary>
    public FlatCollisionTests() => ColliderProxy.autoIncId = 0;

    [Fact]
    public void Moving_colliders_hear_of_each_other_from_both_sides()
    {
        system.DoStart(
            [
                [1],
                [0],
            ],
            [0, 1]
        );
        Add(new CCircle(1), LVector2.zero, 0);
        ColliderProxy second = Add(new CCircle(1), new(1.5, 0), 1);
        // Both layer types look for each other, so the pair is found twice, and each time both
        // sides are told. That makes four events for one contact.
        Assert.Equal(["0 < 1 Enter", "1 < 0 Enter", "1 < 0 Enter", "0 < 1 Enter"], Step());
        string[] stay = ["0 < 1 Stay", "1 < 0 Stay", "1 < 0 Stay", "0 < 1 Stay"];
        Assert.Equal(stay, Step());
        // Nobody moved, but a contact goes on while the two overlap.
        Assert.Equal(stay, Step());
        second.pos = new(5, 0);
        Assert.Equal(4, Step().Count(line => line.EndsWith("Exit")));
        Assert.Empty(Step());
    }

    [Fact]
    public void Only_those_with_an_interest_look_for_others()
    {
        system.DoStart(
            [
                [],
                [],
                [0, 2],
            ],
            [0, 1, 2]
        );
        // A static collider is never told of a contact, so the lines for 0 are missing below. The
        // one of layer type 1 is not found, as nobody looks for that type.
        Add(new CCircle(1), LVector2.zero, 0, isStatic: true);
        Add(new CCircle(1), LVector2.zero, 1);
        ColliderProxy seeker = Add(new CCircle(1), LVector2.zero, 2);
        Add(new CCircle(1), LVector2.zero, 2); // Colliders of one layer type never touch.
        Assert.Equal(["2 < 0 Enter", "3 < 0 Enter"], Step());

        // A removed collider sends no Exit event.
        system.RemoveCollider(seeker);
        Assert.Equal(["3 < 0 Stay"], Step());
    }

    [Fact]
    public void Who_was_too_far_away_for_the_trees_comes_back()
    {
        system.DoStart(
            [
                [1],
                [],
            ],
            [0, 1]
        );
        Add(new CCircle(1), LVector2.zero, 1, isStatic: true);
        ColliderProxy traveller = Add(new CCircle(1), new(50, 0), 0);
        // Each pass steps first and moves afterwards, so the first step still sees the traveller
        // at 50. Distances from a million million on are more than a tree can grow to, and the
        // collider must survive that without being lost.
        foreach (long far in (long[])[1_000_000, 1_000_000_000_000, 2_000_000_000_000, 3_000_000_000_000])
        {
            Assert.Empty(Step());
            traveller.pos = new(far, 0);
        }
        traveller.pos = new(1, 0);
        Assert.Equal(["1 < 0 Enter"], Step());
        // The pair was in contact, but removing one of them ends it silently.
        system.RemoveCollider(traveller);
        Assert.Empty(Step());
    }

    [Fact]
    public void New_colliders_take_the_places_that_became_free()
    {
        system.DoStart(
            [
                [1],
                [],
            ],
            [0, 1]
        );
        Add(new CCircle(1), LVector2.zero, 1, isStatic: true);
        // These have the ids 1 to 4. Removing the first and third frees the places of 1 and then
        // of 3.
        ColliderProxy[] seekers = [.. Enumerable.Range(0, 4).Select(_ => Add(new CCircle(1), LVector2.zero, 0))];
        system.RemoveCollider(seekers[0]);
        system.RemoveCollider(seekers[2]);
        for (int i = 0; i < 3; i++)
            Add(new CCircle(1), LVector2.zero, 0);
        // Events follow the order of the places. The place freed last is taken first: 5 goes to
        // that of 3, 6 to that of 1, and 7 gets a new one at the end.
        Assert.Equal(["6 < 0 Enter", "2 < 0 Enter", "5 < 0 Enter", "4 < 0 Enter", "7 < 0 Enter"], Step());
    }

    [Fact]
    public void Small_turns_add_up_to_a_move()
    {
        var collider = new ColliderProxy();
        collider.Init(new(new CCircle(1)), LVector2.zero);
        bool Moves(long turn)
        {
            collider.IsMoved = false;
            collider.Transform2D.deg += LFloat.FromRaw(turn);
            collider.DoUpdate(0);
            return collider.IsMoved;
        }
        // A turn is noted once it differs by more than 100 raw units from the last noted facing,
        // not from the last step. 60 + 60 passes that and sets a new base, from which 100 is not
        // enough but 101 is.
        Assert.Equal([false, true, false, true], [Moves(60), Moves(60), Moves(100), Moves(1)]);
    }

    [Fact]
    public void Regions_and_rays_find_colliders_of_a_layer()
    {
        system.DoStart(
            [
                [],
                [],
            ],
            [0, 1]
        );
        // Turned by 45 degrees, its long side points to the upper right. It reaches the circle at
        // (6, 1) but not the one at (6, -1).
        ColliderProxy box = Add(new COBB(new LVector2(2, LFloat.half), 45), new(5, 0), 0, isStatic: true);
        Add(new CCircle(1), new(5, 0), 1);
        List<ColliderProxy> found = [];
        system.QueryRegion(0, new(6, 1), LFloat.half, found.Add);
        system.QueryRegion(0, new(6, -1), LFloat.half, found.Add);
        // The long side of the region follows the given direction. Pointing up, it spans y = 0 to
        // 6 and meets the box; pointing right, the next one spans only y = 4.5 to 5.5 and misses
        // it.
        system.QueryRegion(0, new(5, 3), new(LFloat.half, 3), LVector2.up, found.Add);
        system.QueryRegion(0, new(5, 5), new(LFloat.half, 3), LVector2.right, found.Add);
        Assert.Equal([box, box], found);

        var ray = new Ray2D(LVector2.zero, LVector2.right);
        Assert.True(system.Raycast(1, ray, out LFloat t, out int id));
        Assert.Equal((4, 1), (t, id));
        // The circle begins at 4, beyond the limit. A miss returns the limit as the distance and
        // int.MaxValue as the id.
        Assert.False(system.Raycast(1, ray, out t, out id, 3));
        Assert.Equal((3, int.MaxValue), (t, id));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Contacts_are_those_of_the_plain_rule(int seed)
    {
        int[][] interests =
        [
            [],
            [0, 2],
            [0, 1],
        ];
        system.DoStart(interests, [0, 1, 2]);
        var chance = new System.Random(seed);
        List<ColliderProxy> bodies = [];
        for (int i = 0; i < Bodies; i++)
            bodies.Add(Add(AnyShape(chance), Anywhere(chance, 12), i % 3, isStatic: i % 3 == 0));

        HashSet<(ColliderProxy, ColliderProxy)> before = [];
        int changes = 0;
        for (int step = 0; step < 200; step++)
        {
            // New colliders count as moved in the first step. The set is built at once because a
            // lazy query would draw new random numbers on each look.
            var moved = bodies.Where(body => step == 0 || !body.IsStatic && chance.Next(3) == 0).ToHashSet();
            foreach (ColliderProxy body in moved.Where(_ => step > 0))
                body.pos += Anywhere(chance, 2);

            // A pair is found when its first one moves, and lasts while the two overlap.
            var now = (
                from a in bodies
                from b in bodies
                where interests[a.LayerType].Contains(b.LayerType) && (moved.Contains(a) || before.Contains((a, b)))
                where CollisionHelper.CheckCollision(a.Prefab, a.Transform2D, b.Prefab, b.Transform2D)
                select (a, b)
            ).ToHashSet();
            IEnumerable<string> expected = before
                .Union(now)
                .SelectMany(pair =>
                {
                    bool was = before.Contains(pair);
                    string type =
                        was && now.Contains(pair) ? "Stay"
                        : was ? "Exit"
                        : "Enter";
                    (ColliderProxy a, ColliderProxy b) = pair;
                    string[] lines = [$"{a.Id} < {b.Id} {type}", $"{b.Id} < {a.Id} {type}"];
                    // Counts beginnings and ends but not contacts that go on, so the final check
                    // shows that the run had enough of them to mean something.
                    changes += was == now.Contains(pair) ? 0 : 1;
                    // A static second one hears nothing. The first one is never static here, as
                    // layer type 0 looks for nobody.
                    return b.IsStatic ? lines[..1] : lines;
                });
            // Both sides are sorted, since the order of events is not part of this rule.
            Assert.Equal(expected.Order(), Step().Order());
            // The expected lines are worked out lazily inside the comparison above and read this
            // variable, so it may change only afterwards.
            before = now;
        }
        Assert.True(changes > 500);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Listeners_may_add_and_remove_colliders(int seed)
    {
        system.DoStart(
            [
                [1],
                [0],
            ],
            [0, 1]
        );
        var chance = new System.Random(seed);
        ColliderProxy[] bodies =
        [
            .. Enumerable.Range(0, Bodies).Select(i => Add(new CCircle(1), Anywhere(chance, 8), i % 2)),
        ];
        HashSet<ColliderProxy> present = [.. bodies];
        system.funcGlobalOnTriggerEvent = (a, b, _) =>
        {
            // A collider that an earlier listener removed must not turn up in any later event of
            // the same step.
            Assert.True(present.Contains(a) && present.Contains(b));
            ColliderProxy other = bodies[chance.Next(Bodies)];
            if (chance.Next(4) > 0)
                return;
            // Switches the drawn collider in or out, in the model first and then in the system. It
            // may be one of the two in the current event.
            if (present.Remove(other))
                system.RemoveCollider(other);
            else if (present.Add(other))
                system.AddCollider(other);
        };
        for (int step = 0; step < 300; step++)
        {
            // Absent bodies move as well and come back elsewhere. The pull of a fiftieth balances
            // a push of 1 at a distance of 50, so no coordinate gets past that and the query of
            // radius 1000 covers them.
            foreach (ColliderProxy body in bodies)
                body.pos += Anywhere(chance, 1) - body.pos / 50;
            system.DoUpdate(0);
            HashSet<ColliderProxy> found = [];
            foreach (int layer in new[] { 0, 1 })
                system.QueryRegion(layer, LVector2.zero, 1000, collider => found.Add(collider));
            Assert.Equal(present, found);
        }
        // This test updates the system directly instead of calling Step, so the list is not
        // cleared and counts the whole run.
        Assert.True(heard.Count > 1000);
    }

    private static LVector2 Anywhere(System.Random chance, int reach) =>
        new(true, chance.Next(-reach * 10000, reach * 10000), chance.Next(-reach * 10000, reach * 10000));

    private static CBaseShape AnyShape(System.Random chance)
    {
        // Half sizes run from 0.5 to just below 2, and a circle takes the first as its radius.
        var size = new LVector2(true, chance.Next(5000, 20000), chance.Next(5000, 20000));
        return chance.Next(3) switch
        {
            0 => new CCircle(size.x),
            1 => new CAABB(size),
            _ => new COBB(size, (LFloat)chance.Next(360)),
        };
    }
}
