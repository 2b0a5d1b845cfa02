/*
 * Checks the objects that are shared or reused: component singletons, plain singletons, list pools
 * and numbered object pools. The singleton tests follow one instance through creation, release or
 * destruction and on to its successor, counting Init calls on the way. The pool tests compare
 * references to see which object is handed out again.
 */
using Engine;

public class PoolsAndSingletonsTests : WorldTest
{
    public class Keeper : ComponentSingleton<Keeper>
    {
        public int Inits { get; private set; }

        protected override void Init() => Inits++;
    }

    public class Census : Korvane.Singleton<Census>
    {
        public int Inits { get; private set; }

        public override void Init() => Inits++;
    }

    [Fact]
    public void A_component_singleton_makes_itself_and_stays()
    {
        Keeper keeper = Keeper.Instance;
        Assert.Equal("Boot/Keeper", keeper.SceneObject.Path);
        // The singleton lives in the persistent scene, so unloading the active one leaves the same
        // instance, with Init run once.
        World.Unload(World.ActiveScene);
        Assert.Same(keeper, Keeper.Instance);
        Assert.Equal(1, keeper.Inits);

        keeper.DestroySelf();
        World.Step();
        // Once the old instance is gone, a component added by hand takes its place and is moved to
        // the persistent scene.
        Keeper authored = new SceneObject("Authored").AddComponent<Keeper>();
        Assert.Same(authored, Keeper.Instance);
        Assert.Same(World.Persistent, authored.SceneObject.Scene);
    }

    [Fact]
    public void A_released_singleton_begins_anew()
    {
        Census first = Census.instance;
        Assert.Same(first, Census.instance);
        Census.Release();
        Assert.NotSame(first, Census.instance);
        Assert.Equal((1, 1), (first.Inits, Census.instance.Inits));
    }

    [Fact]
    public void A_released_list_comes_back_empty_and_once()
    {
        List<int> list = KvPool.ListPool<int>.Get();
        list.Add(1);
        KvPool.ListPool<int>.Release(list);
        // The second release is logged and ignored. If it were stored, two callers would later get
        // the same list, which the last line rules out.
        KvPool.ListPool<int>.Release(list);
        Assert.Single(Logged);

        Assert.Same(list, KvPool.ListPool<int>.Get());
        Assert.Empty(list);
        Assert.NotSame(list, KvPool.ListPool<int>.Get());
    }

    [Fact]
    public void A_pool_numbers_what_it_makes()
    {
        List<int> numbers = [];
        var pool = new KvPackSystem.ObjectPool<object>(null, null, (_, number) => numbers.Add(number), count: 3);
        object[] taken = [pool.Get(), pool.Get(), pool.Get(), pool.Get()];
        // With a count of 3, the first three objects get 0 to 2 and the fourth gets 4; the number
        // 3 is passed over.
        Assert.Equal([0, 1, 2, 4], numbers);
        pool.Release(taken[0]);
        pool.Release(taken[2]);
        // The object released last is handed out first, so taken[0] is the one left inactive.
        Assert.Same(taken[2], pool.Get());
        Assert.Equal((4, 1), (pool.countAll, pool.countInactive));
    }

    [Fact]
    public void The_newest_of_a_kind_is_asked_as_long_as_it_lives()
    {
        var old = new SceneObject("Old").AddComponent<SoundManager>();
        var young = new SceneObject("Young").AddComponent<SoundManager>();
        old.Destroy();
        // Destroying the older one does not disturb the younger, and the effect of Destroy shows
        // without a step of the world.
        Assert.Same(young, SoundManager.Instance);
        young.Destroy();
        Assert.Null(SoundManager.Instance);
    }
}
