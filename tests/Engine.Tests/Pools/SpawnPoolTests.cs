/*
 * Checks that a SpawnPool hands out objects, takes them back and makes them as new for their next
 * life. The components before the tests each leave a trace of one kind of state: set once on
 * creation, changed during a life, or hung on a callback. Most tests spawn an object, change it,
 * return it with Despawn and spawn again, then compare what was reset with what stayed. World.Step
 * matters in between, because components start and destroyed objects vanish there, so some tests
 * act on purpose before the first step.
 */
using Engine;

/// <summary>Sets its fields as game components do: some once, some in every spawn.</summary>
public class Soldier : Component, ISpawnListener
{
    /// <summary>
    /// Counts the creations of soldiers, so a number that stays the same shows that OnCreated
    /// didn't run again for a reused one.
    /// </summary>
    private static int lastNumber;

    public int health = 10;
    public int number;
    public Marker? weapon;
    public SceneObject? enemy;
    public List<int> wounds = [];
    public Vector3 firstPlace;
    public string log = "";

    protected override void OnCreated()
    {
        number = ++lastNumber;
        weapon = SceneObject.GetOrAddComponent<Marker>();
        // Differs from what the template holds, which makes visible that a reused object returns
        // to its state after OnCreated.
        weapon.number = 5;
    }

    protected override void OnStart() => firstPlace = Transform.Position;

    /// <summary>
    /// Appends instead of setting, so a second call in one life, or a log that wasn't reset, would
    /// show.
    /// </summary>
    public void OnSpawned(SpawnPool pool) => log += $"{pool.Name} {SceneObject.ActiveInHierarchy} {health}";

    public void OnDespawned(SpawnPool? pool) => Last = $"{pool?.Name} {SceneObject.ActiveInHierarchy} {health}";

    public static string Last { get; private set; } = "";
}

public class Hurried : Component, ISpawnListener
{
    /// <summary>
    /// Returns the object while the pool is still telling its listeners about the spawn.
    /// </summary>
    public void OnSpawned(SpawnPool pool) => pool.Despawn(SceneObject);

    public void OnDespawned(SpawnPool? pool) { }
}

/// <summary>Counts the ends of its lives, and notes whether its neighbour was still there.</summary>
public class Mourner : Component, ISpawnListener
{
    public SceneObject? neighbour;

    public string Ends { get; private set; } = "";

    public void OnSpawned(SpawnPool pool) { }

    /// <summary>
    /// Appends one word per call, so an end that is told twice shows up as two words.
    /// </summary>
    public void OnDespawned(SpawnPool? pool) => Ends += neighbour.IsAlive() ? "with " : "alone ";
}

/// <summary>Others can set its level before it is first shown.</summary>
public class Vessel : Component
{
    public int level;

    public void Fill(int newLevel)
    {
        // Has to come first: if OnCreated ran only later, when the object is shown, it would
        // overwrite the new level with 7.
        EnsureCreated();
        level = newLevel;
    }

    protected override void OnCreated() => level = 7;
}

/// <summary>Listens to a bar: in one way for all lives, in another one while it runs.</summary>
public class Watcher : Component
{
    private ProgressBar bar = null!;

    public string Heard { get; set; } = "";

    protected override void OnCreated()
    {
        bar = GetComponent<ProgressBar>()!;
        // Assigns and so replaces whatever was there. That works only because OnCreated comes
        // before OnEnabled, which adds Hear to it.
        bar.Changed = _ => Heard += "always ";
    }

    protected override void OnEnabled() => bar.Changed += Hear;

    protected override void OnDisabled() => bar.Changed -= Hear;

    private void Hear(ProgressBar _) => Heard += "running ";
}

public class SpawnPoolTests : WorldTest
{
    private readonly SpawnPool pool;
    private readonly SceneObject soldier;

    public SpawnPoolTests()
    {
        // Makes the components of this assembly known by name; the templates read below need that.
        World.Types.Add(typeof(Soldier).Assembly);
        pool = MakePool("SoldierPool");
        // Serves as the template for the spawns. Its children cover a moved part, a part two
        // levels down and one that is switched off.
        soldier = Template.Read(
            World,
            """
            { "name": "Soldier", "tag": "Monster", "components": { "Soldier": {} }, "children": [
                { "name": "Arm", "position": [1, 0, 0], "children": [ { "name": "Hand" } ] }, { "name": "Flag", "active": false } ] }
            """
        );
    }

    private static SpawnPool MakePool(string name) => new SceneObject(name).AddComponent<SpawnPool>();

    private SceneObject Spawn(float x = 0f) => pool.Spawn(soldier, new(x, 0f, 0f), Quaternion.Identity)!;

    [Fact]
    public void Objects_go_out_and_come_back()
    {
        // The pool is found by its object's name without the ending "Pool".
        Assert.Same(pool, World.Pools.Find("Soldier"));
        Assert.Null(World.Pools.Find("Nobody"));

        SceneObject one = Spawn(3f);
        Assert.Equal((3f, "Soldier True 10"), (one.Transform.Position.x, one.GetComponent<Soldier>()!.log));
        Assert.True(pool.IsSpawned(one));
        // A pool turns away what another one has spawned, and further down also what is back
        // already.
        Assert.False(MakePool("OtherPool").Despawn(one));

        Assert.True(pool.Despawn(one));
        // The listener still saw the object active, so it is told before the object is switched
        // off.
        Assert.Equal(("Soldier True 10", false), (Soldier.Last, one.ActiveInHierarchy));
        Assert.False(pool.IsSpawned(one));
        Assert.False(pool.Despawn(one));
        Assert.Null(pool.Spawn(null, default, Quaternion.Identity));
    }

    [Fact]
    public void What_comes_back_is_as_new_but_keeps_what_it_set_up_for_itself()
    {
        SceneObject item = Spawn(1f);
        Soldier one = item.GetComponent<Soldier>()!;
        // Lets OnStart run, which notes the first place at x = 1, before the changes below.
        World.Step();
        int number = one.number;
        SceneObject hand = item.FindDescendant("Hand")!;
        one.health = 0;
        one.weapon!.number = 99;
        one.enemy = new("Enemy");
        one.wounds.Add(3);
        one.Enabled = false;
        item.Name = "Dead";
        item.Tag = "";
        item.FindChild("Flag")!.SetActive(true);
        item.FindChild("Arm")!.Transform.LocalPosition = Vector3.Up;
        hand.Transform.SetParent(item.Transform);

        pool.Despawn(item);
        // The same instance has to come back, or the checks below would only look at a fresh copy.
        Assert.Same(item, Spawn(2f));

        Assert.Equal((10, null, 0, true), (one.health, one.enemy, one.wounds.Count, one.Enabled));
        // Both values were set by OnCreated. They return without a new call: the number is still
        // the first one, and the weapon has 5 again, not 99.
        Assert.Equal((number, 5), (one.number, one.weapon!.number));
        Assert.Equal(("Soldier(Clone)Soldier001", "Monster"), (item.Name, item.Tag));
        // OnStart belongs to the first life only, so firstPlace keeps x = 1 although the object
        // now stands at 2.
        Assert.Equal((new Vector3(1f, 0f, 0f), 2f), (one.firstPlace, item.Transform.Position.x));
        Assert.False(item.FindChild("Flag")!.ActiveSelf);
        Assert.Equal(Vector3.Right, item.FindChild("Arm")!.Transform.LocalPosition);
        Assert.Equal("Arm", hand.Transform.Parent!.SceneObject.Name);
        Assert.Equal("Soldier True 10", one.log);
    }

    /// <summary>
    /// The names are the same whether 0, 2 or 5 wolves were preloaded. Numbers count per template,
    /// and a wolf taken here is the one with the lowest number that isn't out: with 1 and 2 back, 1
    /// goes first, and after DespawnAll 1 and then 2.
    /// </summary>
    [Fact]
    public void Names_and_the_order_of_reuse_follow_from_the_history_however_many_lay_ready()
    {
        Assert.Equal("Wolf001 Bear001 Wolf002 Wolf003 Wolf001 Wolf001 Wolf002", Play(ready: 0));
        Assert.Equal(Play(ready: 0), Play(ready: 2));
        Assert.Equal(Play(ready: 0), Play(ready: 5));

        static string Play(int ready)
        {
            // Each run has a world of its own, so its numbers begin at 001 again.
            using var world = new World();
            SpawnPool pool = MakePool("MonsterPool");
            SceneObject wolf = Template.Read(world, "{}", "Wolf");
            SceneObject bear = Template.Read(world, "{}", "Bear");
            pool.Preload(wolf, ready);
            var names = new List<string>();
            SceneObject Take(SceneObject template)
            {
                SceneObject taken = pool.Spawn(template, default, Quaternion.Identity)!;
                names.Add(taken.Name);
                return taken;
            }
            SceneObject[] first = [Take(wolf), Take(bear), Take(wolf), Take(wolf)];
            pool.Despawn(first[2]);
            pool.Despawn(first[0]);
            Take(wolf);
            pool.DespawnAll();
            Take(wolf);
            Take(wolf);
            return string.Join(' ', names.Select(name => name.Replace("(Clone)Monster", "")));
        }
    }

    [Fact]
    public void Guests_from_other_pools_go_home_with_their_host()
    {
        SpawnPool effects = MakePool("FXPool");
        SceneObject host = Spawn();
        SceneObject glow = effects.Spawn(Template.Read(World, "{}", "Glow"), default, Quaternion.Identity)!;
        glow.Transform.SetParent(host.FindDescendant("Hand")!.Transform);

        // The glow hangs two levels below the host. It must go back under its own pool instead of
        // resting, or being reset, together with the host.
        pool.Despawn(host);

        Assert.Equal((false, effects.Transform), (effects.IsSpawned(glow), glow.Transform.Parent));
    }

    /// <summary>
    /// Runs once with the additions made before the host's own components have started and once
    /// after, since strangers must be told from the host's own parts in both cases.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void What_others_add_lasts_for_one_life(int stepsBefore)
    {
        SceneObject host = Spawn();
        for (int i = 0; i < stepsBefore; i++)
            World.Step(); // The host's own components start in the first one.
        SceneObject hand = host.FindDescendant("Hand")!;
        SceneObject sign = new("Sign");
        sign.Transform.SetParent(hand.Transform);
        SceneObject bag = new("Bag");
        bag.Transform.SetParent(host.Transform);
        // Marks the bag as belonging to the host over several lives, until LeavePooled ends that.
        // The Marker on the bag stays with it.
        bag.StayWithPooled();
        Marker mark = hand.AddComponent<Marker>();
        Marker pocket = bag.GetOrAddComponent<Marker>();
        World.Step();

        pool.Despawn(host);
        Assert.Same(host, Spawn());
        // The additions are out of the host as soon as it is spawned again; that they are
        // destroyed is checked only after the next step.
        Assert.Equal((null, null), (hand.FindChild("Sign"), hand.GetComponent<Marker>()));
        World.Step();
        Assert.Equal((true, true, 0), (sign.IsDestroyed, mark.IsDestroyed, hand.Transform.ChildCount));
        Assert.Equal((bag, pocket), (host.FindChild("Bag"), bag.GetComponent<Marker>()));
        bag.LeavePooled();
        pool.Despawn(host);
        Assert.Same(host, Spawn());
        Assert.Null(host.FindChild("Bag"));
    }

    [Fact]
    public void Who_loses_a_part_before_the_first_step_is_not_reused_without_it()
    {
        SceneObject host = Spawn();
        // The arm goes before the host's first step. A pool that noted the parts only when the
        // components start would take the host without its arm for complete.
        host.FindChild("Arm")!.Destroy();
        World.Step(); // The host's own components start.
        pool.Despawn(host);
        Assert.NotNull(Spawn().FindChild("Arm"));
    }

    [Fact]
    public void What_is_set_before_the_first_show_lasts_for_one_life()
    {
        SceneObject jug = Template.Read(World, """{ "components": { "Vessel": {} } }""", "Jug");
        // Under an inactive pool the vessel is spawned without being shown, so Fill is what causes
        // its creation. The 3 has to outlast the showing, but not the life, after which the level
        // is 7 again.
        pool.SceneObject.SetActive(false);
        Vessel vessel = pool.Spawn(jug, default, Quaternion.Identity)!.GetComponent<Vessel>()!;
        vessel.Fill(3);
        pool.SceneObject.SetActive(true);
        World.Step();
        Assert.Equal(3, vessel.level);
        pool.Despawn(vessel.SceneObject);
        Assert.Same(vessel.SceneObject, pool.Spawn(jug, default, Quaternion.Identity));
        Assert.Equal(7, vessel.level);
    }

    [Fact]
    public void Callbacks_of_others_are_gone_in_the_next_life_and_its_own_are_back()
    {
        SceneObject gauge = Template.Read(World, """{ "components": { "ProgressBar": {}, "Watcher": {} } }""", "Gauge");
        // Three lives are needed: the first adds a stranger to the callbacks, the second replaces
        // them all, and the life after each must hear just the watcher's own two again.
        for (int life = 0; life < 3; life++)
        {
            SceneObject item = pool.Spawn(gauge, default, Quaternion.Identity)!;
            (ProgressBar bar, Watcher watcher) = (item.GetComponent<ProgressBar>()!, item.GetComponent<Watcher>()!);
            World.Step();
            // Drops what was heard while starting, so only the change of the value below counts.
            watcher.Heard = "";
            bar.Value = 0.5f;
            Assert.Equal("always running ", watcher.Heard);
            if (life == 0)
                bar.Changed += _ => watcher.Heard += "stranger ";
            else
                bar.Changed = _ => watcher.Heard += "stranger ";
            pool.Despawn(item);
        }
    }

    [Fact]
    public void One_that_goes_home_at_once_was_never_out_for_those_who_had_not_heard_yet()
    {
        SceneObject spark = Template.Read(World, """{ "components": { "Hurried": {}, "Soldier": {} } }""", "Spark");
        // Hurried stands before Soldier in the template and returns the object at once. Spawn then
        // has nothing to hand out, and the soldier is told of no spawn, so its log stays empty.
        Assert.Null(pool.Spawn(spark, default, Quaternion.Identity));
        Assert.Null(pool.Spawn(spark, default, Quaternion.Identity));
        SceneObject item = World.Find("SoldierPool")!.FindChild("Spark(Clone)Soldier001")!;
        Assert.Equal((false, ""), (item.ActiveSelf, item.GetComponent<Soldier>()!.log));
        // Both spawns used the same object, so one child lies in the pool.
        Assert.Equal(1, item.Transform.Parent!.ChildCount);
    }

    [Theory]
    [InlineData("return", "with ")]
    [InlineData("destroy", "with ")]
    [InlineData("destroy at once", "with ")]
    [InlineData("destroy component", "with ")]
    [InlineData("switch off", "")]
    [InlineData("switch off, destroy", "with ")]
    [InlineData("return, destroy", "with ")]
    [InlineData("destroy, return", "with ")]
    [InlineData("unload", "alone ")]
    public void A_life_ends_once_in_whatever_way(string ways, string ends)
    {
        SceneObject template = Template.Read(World, """{ "components": { "Mourner": {} } }""", "Mourner");
        var neighbour = new SceneObject("Neighbour");
        // The ways to end are tried on a pooled object and on a plain copy, which also hears its
        // end when it is destroyed.
        SceneObject[] items = [pool.Spawn(template, default, Quaternion.Identity)!, template.Copy()];
        Mourner[] mourners = [.. items.Select(static item => item.GetComponent<Mourner>()!)];
        foreach (Mourner mourner in mourners)
            mourner.neighbour = neighbour;
        foreach (string way in ways.Split(", "))
            Array.ForEach(items, item => End(item, way));
        World.Step();
        // Two ways in a row still make one end, and switching off is none. On unloading, the
        // neighbour in the same scene is gone by the time the mourner hears of it.
        Assert.Equal(ends, mourners[0].Ends);
        Assert.Equal(ways == "return" ? "" : ends, mourners[1].Ends); // It has no pool.
    }

    /// <summary>
    /// A way without a case here does nothing, so a misspelt one shows only through the expected
    /// words.
    /// </summary>
    private void End(SceneObject item, string way)
    {
        switch (way)
        {
            case "return":
                pool.Despawn(item);
                break;
            case "destroy":
                item.Destroy();
                break;
            case "destroy at once":
                item.DestroyNow();
                break;
            case "destroy component":
                item.GetComponent<Mourner>()!.Destroy();
                break;
            case "switch off":
                item.SetActive(false);
                break;
            case "unload":
                World.Unload(item.Scene);
                break;
        }
    }

    [Fact]
    public void A_remembered_object_is_gone_with_its_life_even_if_the_pool_reuses_it()
    {
        SceneObject one = Spawn();
        Remembered<SceneObject> known = one;
        Remembered<Soldier> part = one.GetComponent<Soldier>();
        // Adding it twice keeps one entry, because both stand for the same life.
        var seen = new HashSet<Remembered<SceneObject>> { one, one };
        Assert.Equal((one, one.GetComponent<Soldier>(), known), (known.OrNone(), part.OrNone(), one));
        pool.Despawn(one);
        Assert.Equal((null, null), (known.OrNone(), part.OrNone()));
        // An object at rest in its pool has no life to remember, so a reference made now is empty
        // from the start.
        Assert.Null(new Remembered<SceneObject>(one).OrNone());
        Assert.Same(one, Spawn());
        Assert.Equal((null, null), (known.OrNone(), part.OrNone()));
        // The object is the same but its life is a new one, so it counts as another key. The old
        // key must still be found, which needs a hash that doesn't change when its life ends.
        Assert.True(known != one && seen.Add(one) && seen.Contains(known));

        SceneObject lonely = new("Nobody's");
        (known, part) = (lonely, null);
        Assert.Equal((lonely, null), (known.OrNone(), part.OrNone()));
        // Without a pool, Destroy ends the life, and the reference is empty at once, before a
        // step.
        lonely.Destroy();
        Assert.Null(known.OrNone());
    }

    [Fact]
    public void A_damaged_object_isnt_used_again()
    {
        SceneObject one = Spawn();
        one.FindChild("Arm")!.Destroy();
        SceneObject two = Spawn();
        two.Destroy();
        pool.Despawn(one);
        pool.Despawn(two);

        // Number 3 is a fresh object: 001 lacks its arm and 002 was destroyed before its return.
        // The pool doesn't keep the damaged one either, which is destroyed by the next step.
        Assert.Equal("Soldier(Clone)Soldier003", Spawn().Name);
        World.Step();
        Assert.True(one.IsDestroyed);
    }
}
