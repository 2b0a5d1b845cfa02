/*
 * Checks how long the templates of players' looks are kept, and how a loader hangs copies of its
 * template below an object. Time passes only through the steps of the world.
 */
using Engine;

/// <summary>Templates that are kept for players, and those that objects bring themselves.</summary>
public class TemplateLoaderTests : WorldTest
{
    private readonly SceneObject helmet;

    public TemplateLoaderTests() => helmet = new("Helmet");

    public override void Dispose()
    {
        // The cache is static, so it must be emptied before the next test uses it.
        PlayerResourceCache.ClearAll();
        base.Dispose();
    }

    private void Pass(int seconds)
    {
        for (int i = 0; i < seconds * 2; i++)
            World.Step(0.5f);
    }

    [Fact]
    public void What_players_wore_is_kept_until_their_time_is_over()
    {
        var look = new CustomizationData();
        (look.head.resName, look.head.prefab) = ("Helmet", helmet);
        // The weapon shares the head's template but has no name of its own, and the template is
        // only looked up as "Helmet".
        look.weapons[0].prefab = helmet;
        PlayerResourceCache.RegisterCache(1, look);
        PlayerResourceCache.RegisterCache(1, look);
        Pass(200);
        PlayerResourceCache.RegisterCache(2, look);
        // 400 seconds have passed for the first player and 200 for the second, whose entry alone
        // now keeps the helmet.
        Pass(200); // The first player's time is over.
        PlayerResourceCache.ClearInvalidCaches();
        Assert.Same(helmet, PlayerResourceCache.GetResourcePrefab("Helmet"));
        PlayerResourceCache.UnregisterCache(2);
        // Unregistering only gives the entry up; the template stays until invalid entries are
        // cleared.
        Assert.Same(helmet, PlayerResourceCache.GetResourcePrefab("Helmet"));
        PlayerResourceCache.ClearInvalidCaches();
        Assert.Null(PlayerResourceCache.GetResourcePrefab("Helmet"));
    }

    [Fact]
    public void An_object_hangs_copies_below_itself_and_its_children()
    {
        var post = new SceneObject("Post") { Layer = 3 };
        new SceneObject("Left").Transform.SetParent(post.Transform);
        new SceneObject("Right").Transform.SetParent(post.Transform);
        GameObjectDynamicLoader loader = post.AddComponent<GameObjectDynamicLoader>();
        loader.template = helmet;
        loader.mode = InstantiationMode.InstantiateForBoth;
        loader.syncLayer = true;
        World.Step();
        loader.Load();
        // The copy below Post is made first, as number 0, and then counts as one of its children,
        // so it gets number 3 below itself. The step and the explicit Load together yield just one
        // set of copies.
        Assert.Equal(
            ["Left", "Left+Helmet+1", "Right", "Right+Helmet+2", "Post+Helmet+0", "Post+Helmet+0+Helmet+3"],
            post.GetComponentsInChildren<Transform>().Skip(1).Select(transform => transform.SceneObject.Name)
        );
        Assert.Equal(3, post.FindChild("Post+Helmet+0")!.Layer);
    }
}
