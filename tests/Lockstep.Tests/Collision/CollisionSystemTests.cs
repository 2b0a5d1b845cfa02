/*
 * Drives a physics manager step by step and checks which contacts its bodies are told of, which
 * bodies it knows and how its queries and text dump answer. Make creates a body and subscribes to
 * its trigger events, and Add also registers it. Step clears the shared list of heard events, runs
 * one physics update and returns what was heard, so a test compares one step at a time. Physics
 * steps and World.Step are separate, and tests with drawn lines need both. Expected lists are
 * ordered, since the order of events is part of what is checked.
 */
using System.Text;
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

public class CollisionSystemTests : WorldTest
{
    private readonly KvPhysicsManager physics = KvPhysicsManager.New();
    private readonly List<string> heard = [];

    /// <summary>
    /// The manager lets go of its bodies while their world still exists, so it is cleared before
    /// the base class disposes of the world.
    /// </summary>
    public override void Dispose()
    {
        physics.Clear();
        base.Dispose();
    }

    private KvColliderProxy Add(string name, LVector3 place, EColType type = EColType.Sphere, bool isStatic = false)
    {
        KvColliderProxy body = Make(name, place, type, isStatic);
        physics.AddCollider(body);
        return body;
    }

    /// <summary>
    /// Creates a body that the manager hasn't been told of, for tests where Init has to find it or
    /// where more is set up before registering. Radius 1 and size 2 make spheres and boxes alike
    /// reach one unit from their centre along the axes.
    /// </summary>
    private KvColliderProxy Make(string name, LVector3 place, EColType type = EColType.Sphere, bool isStatic = false)
    {
        var item = new SceneObject(name);
        item.AddComponent<KvTransform>().position = place;
        var body = item.AddComponent<KvColliderProxy>();
        body.IsStatic = isStatic;
        body.allColliderInfos.Add(
            new()
            {
                colType = type,
                radius = 1,
                size = new(2, 2, 2),
            }
        );
        // An entry reads as hearer, then the other body and the kind: "1<2 Enter" means that 1 was
        // told about 2.
        body.OnTriggerEvent += (other, kind) => heard.Add($"{name}<{other.SceneObject.Name} {kind}");
        return body;
    }

    private string[] Step()
    {
        heard.Clear();
        // 500 raw units are a time step of 0.05.
        physics.DoUpdate(LFloat.FromRaw(500));
        return [.. heard];
    }

    /// <summary>
    /// The dump's lines are, by index: 0 the bodies, 1 those checked for movement, 2 the current
    /// pairs and 3 the previous ones.
    /// </summary>
    private string[] Dump()
    {
        var text = new StringBuilder();
        physics.DumpBuffer(text);
        return text.ToString().Split(Environment.NewLine);
    }

    [Fact]
    public void Both_hear_of_a_contact_from_either_side_in_the_order_of_the_bodies()
    {
        Add("0", LVector3.zero, isStatic: true);
        KvColliderProxy one = Add("1", LVector3.zero);
        KvColliderProxy two = Add("2", LVector3.zero);
        physics.SortColliders();

        // The static body 0 starts no check and hears nothing. Bodies 1 and 2 each look at the
        // others, so their contact is found from both sides, and each finding is told to both: two
        // entries for body 0 and four for the pair.
        Assert.Equal(["1<0 Enter", "1<2 Enter", "2<1 Enter", "2<0 Enter", "2<1 Enter", "1<2 Enter"], Step());
        // A pair's key holds the ID of the body that looked in its upper 32 bits and the other's
        // in the lower: 2 * 4294967296 + 1 = 8589934593 is 2 looking at 1. The two directions are
        // thus separate pairs.
        Assert.Equal(
            "curPairs: 4294967296 aID:1 aname:1 bID:0 bname:0 4294967298 aID:1 aname:1 bID:2 bname:2 "
                + "8589934592 aID:2 aname:2 bID:0 bname:0 8589934593 aID:2 aname:2 bID:1 bname:1 ",
            Dump()[2]
        );

        one.KvTransform.position = new(0.5, 0, 0);
        Assert.Equal(["1<0 Stay", "1<2 Stay", "2<1 Stay", "2<0 Stay", "2<1 Stay", "1<2 Stay"], Step());

        two.KvTransform.position = new(9, 0, 0);
        Assert.Equal(["1<0 Stay", "1<2 Exit", "2<1 Exit", "2<0 Exit", "2<1 Exit", "1<2 Exit"], Step());
        // An Exit is told once. Afterwards the pair is forgotten, and just the contact with body 0
        // goes on.
        Assert.Equal(["1<0 Stay"], Step());
    }

    [Fact]
    public void A_contact_between_two_steps_is_only_told_once()
    {
        KvColliderProxy one = Add("1", LVector3.zero);
        KvColliderProxy two = Add("2", new(1, 0, 0));
        KvColliderProxy far = Add("3", new(9, 0, 0));
        physics.collisionSystem.CheckCollision(one, far);
        Assert.Empty(heard);
        physics.collisionSystem.CheckCollision(one, two);
        // The second call for the same pair adds no event. The step that follows goes on from this
        // contact, so it reports Stay rather than another Enter.
        physics.collisionSystem.CheckCollision(one, two);
        Assert.Equal(["1<2 Enter", "2<1 Enter"], heard);
        Assert.Contains("1<2 Stay", Step());
    }

    [Fact]
    public void A_subscriber_that_throws_costs_only_its_own_call()
    {
        KvColliderProxy one = Make("1", LVector3.zero);
        one.OnTriggerEvent += (_, _) => throw new InvalidOperationException("broken");
        one.OnTriggerEvent += (_, _) => heard.Add("1 again");
        physics.AddCollider(one);
        Add("2", LVector3.zero);
        // Body 1 is told twice, once for each direction. Both times the recorder runs, the next
        // subscriber throws, and the third still gets its turn, as does body 2. The two exceptions
        // end up in the log.
        Assert.Equal(["1<2 Enter", "1 again", "2<1 Enter", "2<1 Enter", "1<2 Enter", "1 again"], Step());
        Assert.Equal(["broken", "broken"], Logged.Select(entry => entry.Exception!.Message));
    }

    [Fact]
    public void Contacts_end_with_their_stage()
    {
        Add("a", LVector3.zero);
        Add("b", LVector3.zero);
        Assert.NotEmpty(Step());
        physics.Clear();

        Add("c", LVector3.zero);
        Add("d", new(9, 0, 0));
        // Sorting numbers c and d from 0. A pair remembered from before Clear that matched these
        // IDs would send an Exit, since c and d are too far apart to touch.
        physics.SortColliders();
        Assert.Empty(Step());
    }

    [Fact]
    public void What_leaves_a_contact_without_moving()
    {
        KvColliderProxy[] bodies = [Add("a", LVector3.zero), Add("b", LVector3.zero), Add("c", LVector3.zero)];
        Step();

        // An inactive object keeps its contacts, a disabled body sends Exit events, and a removed one sends none.
        bodies[0].SceneObject.SetActive(false);
        // Three bodies in one place make 3 pairs, found from 2 sides and told to 2 bodies: 12
        // events. Disabling b ends two of these pairs, which gives 2 * 2 * 2 = 8 Exit events.
        Assert.Equal(12, Step().Length);
        bodies[1].Enabled = false;
        Assert.Equal(8, Step().Count(line => line.EndsWith("Exit")));
        physics.RemoveCollider(bodies[2]);
        Assert.Empty(Step());
    }

    [Fact]
    public void What_is_switched_on_touches_at_once_and_what_is_destroyed_leaves()
    {
        KvColliderProxy[] bodies = [Add("a", LVector3.zero), Add("b", LVector3.zero)];
        Step();
        // The bodies don't move in between, so switching them has to be enough to end the contact
        // and to begin it again in the next step.
        foreach (bool isOn in (bool[])[false, true])
        {
            Array.ForEach(bodies, body => body.Enabled = isOn);
            Assert.Contains(Step(), line => line.EndsWith(isOn ? "Enter" : "Exit"));
        }
        // No RemoveCollider is called: destroying the object has to take its body off the list.
        bodies[0].SceneObject.DestroyNow();
        Assert.Equal([bodies[1]], physics.collisionSystem.Colliders);
    }

    [Fact]
    public void The_scenes_bodies_are_numbered_by_name()
    {
        KvColliderProxy late = Add("b", LVector3.zero);
        KvColliderProxy upper = Make("C", LVector3.zero);
        KvColliderProxy longer = Make("aa", LVector3.zero);
        KvColliderProxy first = Make("a", LVector3.zero);
        KvColliderProxy second = Make("a", LVector3.zero);
        Make("hidden", LVector3.zero).SceneObject.SetActive(false);
        // Init finds the active bodies that were made but not registered. It leaves out the hidden
        // one and doesn't enter the registered b a second time.
        physics.Init();
        physics.SortColliders();

        // Names are compared by character code, so "C" comes before "a", and "a" before "aa". The
        // two bodies with the same name keep the order they were made in.
        KvColliderProxy[] sorted = [upper, first, second, longer, late];
        Assert.Equal(sorted, physics.collisionSystem.Colliders);
        Assert.Equal([0, 1, 2, 3, 4], sorted.Select(body => body.ID));
        // Registering a known body again changes neither its ID nor the count. The next new body
        // gets the first free number, 5.
        physics.AddCollider(first);
        Assert.Equal((1, 5), (first.ID, physics.collisionSystem.id2Proxy.Count));
        Assert.Equal(5, Add("new", LVector3.zero).ID);
    }

    [Fact]
    public void What_is_switched_on_after_the_beginning_joins_then()
    {
        Add("a", LVector3.zero);
        KvColliderProxy late = Make("late", LVector3.zero);
        late.SceneObject.SetActive(false);
        physics.Init();
        Assert.Empty(Step());
        // A body that was inactive during Init joins by being activated, without AddCollider.
        late.SceneObject.SetActive(true);
        Assert.Contains("late<a Enter", Step());
        // Removal also ends this joining: switching the object off and on doesn't bring the body
        // back. The same holds below for a body removed before it was ever active.
        physics.RemoveCollider(late);
        late.SceneObject.SetActive(false);
        late.SceneObject.SetActive(true);
        Assert.Empty(Step());

        KvColliderProxy never = Make("never", LVector3.zero);
        never.SceneObject.SetActive(false);
        physics.Init();
        physics.RemoveCollider(never);
        never.SceneObject.SetActive(true);
        Assert.DoesNotContain(never, physics.collisionSystem.Colliders);
    }

    [Fact]
    public void What_is_near()
    {
        Layers.Define(20, "Float");
        Layers.Define(21, "Wall");
        KvColliderProxy self = Add("self", LVector3.zero);
        KvColliderProxy wall = Add("wall", new(2.5, 0, 0), EColType.AABB, isStatic: true);
        // The distance of 2 equals both radii together, so touching is enough. The body at 3 is
        // out of reach, and the disabled one is left out although it lies in the same place.
        KvColliderProxy other = Add("other", new(2, 0, 0));
        Add("off", LVector3.zero).Enabled = false;
        Add("far", new(3, 0, 0));
        wall.SceneObject.Layer = 21;

        List<KvColliderProxy> near = [];
        physics.QueryRegion(self, near);
        Assert.Equal([wall, other], near); // Only the wall's bounding sphere is in reach.

        self.SceneObject.Layer = 20;
        physics.QueryRegion(self, near);
        // The query appends to the list without clearing it. The first two entries are from
        // before, and a body on layer 20 adds the wall but not the sphere.
        Assert.Equal([wall, other, wall], near);
    }

    [Fact]
    public void A_ray_stops_at_the_first_box_in_the_order_of_the_bodies()
    {
        Add("ball", new(2, 0, 0), isStatic: true);
        Add("moving", new(2, 0, 0), EColType.AABB);
        KvColliderProxy far = Add("far", new(9, 0, 0), EColType.OBB, isStatic: true);
        Add("near", new(5, 0, 0), EColType.AABB, isStatic: true);
        Assert.True(
            physics.collisionSystem.Raycast(LVector3.zero, LVector3.right, out LVector3 p, out LFloat t, out int id, 0)
        );
        // The ball is no box and the moving one isn't static, so both are passed over. Of the two
        // static boxes, the far one was added first and wins, although the near one begins at x =
        // 4. Its face lies at 9 - 1 = 8.
        Assert.Equal((new LVector3(8, 0, 0), 8, far.ID), (p, t, id));
        Assert.False(physics.Raycast(LVector3.zero, LVector3.right, out _, layerID: 7));
        Assert.False(physics.Raycast(LVector3.zero, LVector3.left, out _, layerID: 0));
    }

    /// <summary>
    /// Puts text in front of its body's entry in the dump. It opens the bracket that the entry
    /// itself closes, as in "[Hero:Attack:slash,1:1:Blade]".
    /// </summary>
    private class Blade : Component, IDumpsOwner
    {
        public void DumpOwner(StringBuilder sb) => sb.Append("[Hero:Attack:slash,");
    }

    [Fact]
    public void Clients_can_compare_their_worlds_as_text()
    {
        physics.SortColliders();
        KvColliderProxy hero = Add("Hero", new(1.5, 0, -2));
        KvColliderProxy blade = Make("Blade", LVector3.zero);
        blade.SceneObject.AddComponent<Blade>();
        blade.SceneObject.Transform.SetParent(hero.Transform);
        // This comes after SetParent, so the blade lies exactly on its parent: the dump shows
        // x:1.5 but lx:0. The lx values are relative to the parent and in raw units, so the hero's
        // 1.5 is 15000.
        blade.KvTransform.Identity();
        physics.AddCollider(blade);
        Step();

        const string unturned = "[rx:0 lrx:0 ry:0 lry:0 rz:0 lrz:0] ";
        const string heroPlace = $"[x:1.5 lx:15000 z:-2 lz:-20000] {unturned}";
        Assert.Equal(
            [
                $"kvProxyList: maxID:2 0:0:Hero] {heroPlace}"
                    + $"[Hero:Attack:slash,1:1:Blade] [x:1.5 lx:0 z:-2 lz:0] {unturned}parent:Hero {heroPlace}",
                "checkMove: [0:Hero] [1:Blade] ",
                "curPairs: 1 aID:0 aname:Hero bID:1 bname:Blade 4294967296 aID:1 aname:Blade bID:0 bname:Hero ",
                "prePairs: ",
            ],
            Dump()
        );
        // Dumping empties the list of checked bodies, so a second dump without a step in between
        // shows none.
        Assert.Equal("checkMove: ", Dump()[1]);
    }

    [Fact]
    public void Bodies_can_be_seen()
    {
        KvColliderProxy wall = Add("wall", new(3, 0, 0), EColType.AABB, isStatic: true);
        KvColliderProxy ball = Add("ball", new(1.5, 0, 0));
        ColliderLines lines = ball.SceneObject.AddComponent<ColliderLines>();
        wall.SceneObject.AddComponent<ColliderLines>();
        World.Step();
        LineRenderer Line(KvColliderProxy body) => body.GetComponent<LineRenderer>()!;
        // The line around the ball runs at its radius of 1. The wall's bounds are wider than its
        // size of 2 by the line's width, which is taken off before comparing.
        Assert.All(Line(ball).Points, point => Assert.Equal(1f, Vector3.Distance(point, new(1.5f, 0f, 0f)), 4));
        Assert.Equal(new Vector3(2f, 2f, 2f), Line(wall).Bounds.Size - Vector3.One * lines.Width);
        Assert.Equal(lines.Color, Line(wall).StartColor);

        // The ball reaches x = 2.5 and the wall begins at 2, so this step makes a contact. A world
        // step of no time then shows the colour before any of it can fade, and a whole second
        // brings the usual one back.
        Step();
        World.Step(0f);
        Assert.All([ball, wall], body => Assert.Equal($"{lines.EnterColor}", $"{Line(body).StartColor}"));
        World.Step(1f);
        Assert.Equal(lines.Color, Line(wall).StartColor);
        lines.Enabled = false;
        Assert.Null(ball.GetComponent<LineRenderer>());
    }
}
