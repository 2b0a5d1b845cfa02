/*
 * Follows packs from their request to their unloading, through the resource manager and the
 * loader's records. The tests write small packs, ask for them, and step the world until the
 * callbacks have come. Sweep lets enough game time pass for unused packs to go, so a test must
 * retain whatever it wants to keep beyond that. Faulty files and faulty callbacks are included,
 * since neither may stop the others.
 */
using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>How packs are found, loaded and unloaded.</summary>
public class ResourceLoadingTests : PackWorldTest
{
    private ResourceLoader Loader => World.FindFirst<ResourceLoader>()!;

    private string[] Records => [.. Loader.Records.Select(record => record.abName).Order(StringComparer.Ordinal)];

    /// <summary>Waits until unused packs have been unloaded.</summary>
    private void Sweep()
    {
        // These steps make five seconds of game time. The test with 30 packs relies on 20 of them
        // going in one such sweep.
        for (int i = 0; i < 10; i++)
            World.Step(0.5f);
    }

    private void WriteCharacters(int count)
    {
        for (int i = 0; i < count; i++)
            Write($"character/c{i}.ab", $"C{i}");
    }

    /// <summary>
    /// The fetched copy lies there from the start, but the build's own pack is chosen until the
    /// updater's flag is false. The name "Big Hero" becomes the file big_hero.ab, in small letters
    /// and with an underscore.
    /// </summary>
    [Fact]
    public void Packs_that_were_fetched_count_once_the_build_is_older()
    {
        string built = Write("character/big_hero.ab", "Big Hero");
        string fetched = Path.Combine(World.Paths.PersistentData, "android", "character", "big_hero.ab");
        Directory.CreateDirectory(Path.GetDirectoryName(fetched)!);
        File.Copy(built, fetched);
        var hero = new Resource("Big Hero", ResourceType.Character);
        Assert.Equal((built, "big_hero.ab"), (hero.abPath, hero.abName));

        ResourceUpdater updater = new SceneObject("Updater").AddComponent<ResourceUpdater>();
        Assert.Equal(built, ResourcePathUtil.GetMainResFullPath(hero));
        updater.streamingVersionNewer = false;
        Assert.Equal(fetched, ResourcePathUtil.GetMainResFullPath(hero));
        Assert.Equal(
            "/data/app/x/base.apk!assets/android/ui/a.ab",
            ResourcePathUtil.ToPackagePath("jar:file:///data/app/x/base.apk!/assets/android/ui/a.ab")
        );
    }

    [Fact]
    public void All_who_ask_for_a_file_are_answered_in_order_once_what_it_needs_is_there()
    {
        WriteCharacters(4);
        WriteManifest("character", new() { ["c0.ab"] = ["c1.ab", "c2.ab", "c3.ab"], ["c1.ab"] = [] });
        Write("character/other.ab", "Other");
        WriteManifest("character", new() { ["c0.ab"] = ["c1.ab", "c2.ab", "c3.ab"], ["other.ab"] = ["c1.ab"] });
        // Other is loaded first because it needs c1.ab, which is thus there before C0 asks for it.
        bool hasOther = false;
        Resources.LoadCharacter("Other", (Resource _) => hasOther = true);
        WaitUntil(() => hasOther);

        var answers = new List<string>();
        Resource first = Resources.LoadCharacter("C0", (Resource _) => answers.Add("first"))!;
        // C0 needs three packs, of which c1.ab is loaded already, so 3 - 1 = 2 are still awaited.
        Assert.Equal(2, first.loadingDepCount);
        // The faulty callback stands between two good ones, to show that the one after it is still
        // answered.
        Resources.LoadCharacter("C0", (Resource _) => throw new InvalidOperationException("a faulty panel"));
        Assert.Same(first, Resources.LoadCharacter("C0", (Resource _) => answers.Add("second")));
        Assert.Empty(answers);
        WaitUntil(() => first.loadCompleted);
        // Once the pack is loaded, the callback runs within the call itself, as the next line
        // doesn't wait.
        Resources.LoadCharacter("C0", (Resource found) => answers.Add(((SceneObject)found.mainObject!).Name));
        Assert.Equal(["first", "second", "C0"], answers);
        Assert.Contains("a faulty panel", Assert.Single(Logged).Text);
    }

    /// <summary>
    /// "cut" lacks just its last byte, "foreign" is 99 bytes that are no pack, and "outside" is a
    /// sound pack that lies beyond the game's folders.
    /// </summary>
    [Theory]
    [InlineData("gone")]
    [InlineData("cut")]
    [InlineData("foreign")]
    [InlineData("outside")]
    public void What_cant_be_used_is_answered_with_nothing_and_named(string fault)
    {
        string path = Write("character/hero.ab", "Hero");
        if (fault == "gone")
            File.Delete(path);
        else if (fault == "outside")
            MoveOutside();
        else
            File.WriteAllBytes(path, fault == "cut" ? File.ReadAllBytes(path)[..^1] : new byte[99]);
        // The stage starts before the request, since only requests made during a stage pause the
        // loop. A failed load must lift that pause too, or the fight would stand still for good.
        LockstepManager loop = new SceneObject("Loop").AddComponent<LockstepManager>();
        loop.OnStageStart();

        bool isAnswered = false;
        Resources.LoadCharacter("Hero", (SceneObject? template) => isAnswered = template == null);
        WaitUntil(() => isAnswered);
        Assert.False(loop.IsPaused);
        Assert.Contains("hero", Assert.Single(Logged).Text, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Moves the characters' packs out of the game's folders, and lets the settings refer to them there.</summary>
    private void MoveOutside()
    {
        // The new place is beside the program folder, so it is still within the temporary folder
        // that Dispose deletes.
        string outside = Path.Combine(Path.GetDirectoryName(World.Paths.Program)!, "outside");
        Directory.Move(PathOf("character"), outside);
        ResourcePathUtil.Init(new() { configs = [new() { resType = ResourceType.Character, bundleFolder = outside }] });
    }

    [Fact]
    public void Few_files_that_nobody_holds_go_at_a_time()
    {
        WriteCharacters(30);
        WriteManifest("character", new() { ["c0.ab"] = ["c29.ab"] });
        for (int i = 0; i < 29; i++)
            Resources.LoadResource($"C{i}", ResourceType.Character, null);
        // 29 packs were asked for by name, and c29.ab came along because c0.ab needs it.
        Assert.Equal(30, Records.Length);
        WaitUntil(() => Loader.Records.All(record => record.loadCompleted));
        SceneObject owner = new("Owner");
        Resources.LoadResource("C0", ResourceType.Character, null)!.Retain(owner);

        Sweep();
        // Of 30 packs 20 have gone. The next sweep takes the other 8 that nobody holds, and leaves
        // c0.ab with the pack it needs.
        Assert.Equal(10, Records.Length);
        Sweep();
        Assert.Equal(["c0.ab", "c29.ab"], Records);
        // The hold ends with its owner, after which c0.ab and then its dependency can go.
        owner.DestroyNow();
        Sweep();
        Assert.Empty(Records);
    }

    /// <summary>
    /// A routine that waits for a resource must end in each case: when the file has loaded, when it
    /// was unloaded before the wait began, and when it is disposed of halfway. Only the first
    /// leaves it loaded.
    /// </summary>
    [Theory]
    [InlineData("there")]
    [InlineData("swept")]
    [InlineData("ended while it loads")]
    public void Who_waits_for_a_file_goes_on_once_it_is(string how)
    {
        WriteCharacters(1);
        Resource file = Resources.LoadResource("C0", ResourceType.Character, null)!;
        if (how == "swept")
        {
            WaitUntil(() => file.loadCompleted);
            Sweep();
            Assert.False(file.loadCompleted);
        }
        Routine waiting = Loader.StartRoutine(file);
        Assert.Equal(how != "swept", waiting.IsRunning);
        if (how == "ended while it loads")
            file.Dispose();
        WaitUntil(() => !waiting.IsRunning);
        Assert.Equal(how == "there", file.loadCompleted);
    }

    [Fact]
    public void Who_listens_to_a_files_end_keeps_nobody_from_loading_it_again()
    {
        WriteCharacters(1);
        Resource first = Resources.LoadResource("C0", ResourceType.Character, null)!;
        // The exception is thrown while the pack is being unloaded. It must only be logged, and
        // leave no record behind that would hand out the old resource again.
        first.onUnloaded = _ => throw new InvalidOperationException("a faulty panel");
        WaitUntil(() => first.loadCompleted);
        Sweep();
        Assert.Contains("a faulty panel", Assert.Single(Logged).Text);
        Resource second = Resources.LoadResource("C0", ResourceType.Character, null)!;
        WaitUntil(() => second.loadCompleted);
        Assert.NotSame(first, second);
    }

    /// <summary>
    /// Both spellings lead to character/big_hero.ab, so they share one request though they are two
    /// resources. The effect has the same file name in another folder and must stay apart.
    /// </summary>
    [Fact]
    public void Two_names_of_one_file_share_it()
    {
        Write("character/big_hero.ab", "Big Hero");
        Write("effect/big_hero.ab", "Big Flash");
        Resource first = Resources.LoadCharacter("Big Hero", (Action<Resource>?)null)!;
        Resource second = Resources.LoadCharacter("big_hero", (Action<Resource>?)null)!;
        Resource other = Resources.LoadResource("Big Hero", ResourceType.Effect, null)!;
        WaitUntil(() => first.loadCompleted && second.loadCompleted && other.loadCompleted);
        Assert.Same(first.abRequest, second.abRequest);
        Assert.Equal("Big Flash", ((SceneObject)other.mainObject!).Name);

        // Only the second resource is held. The pack must outlive the first one, since they share
        // it.
        second.Retain();
        Sweep();
        Assert.Equal(["big_hero.ab"], Records);
        Assert.Equal("Big Hero", ((SceneObject)second.mainObject!).Name);
    }

    [Fact]
    public void Many_requests_wait_for_a_place()
    {
        WriteCharacters(150);
        int answers = 0;
        for (int i = 0; i < 150; i++)
            Resources.LoadCharacter($"C{i}", (Resource _) => answers++);
        // One step isn't enough to start all 150 loads, so some must still be queued.
        World.Step();
        Assert.True(Loader.HaveLoadBundleRequest());
        WaitUntil(() => answers == 150);
        Assert.False(Loader.HaveLoadBundleRequest());
    }

    [Fact]
    public void A_scene_joins_the_others_until_it_is_cleared()
    {
        // The second pack lies in the scene folder but holds a template, which is used below for a
        // scene that can't be found.
        Write("scene/yard.ab", "Yard", "scene", """{ "objects": [{ "name": "Well" }] }""");
        Write("scene/hero.ab", "Hero");
        Resource? yard = null;
        Resources.LoadScene("Yard", scene => yard = scene);
        WaitUntil(() => yard != null);
        Assert.NotNull(World.Find("Well"));
        Assert.Equal(1f, Resources.LoadProgress(yard));
        Resources.ClearScene(yard);
        Assert.Null(World.Find("Well"));

        // A scene that is cleared while it loads never appears, but its callback is called.
        int answers = 0;
        Resources.ClearScene(Resources.LoadScene("Yard", _ => answers++));
        // No step has run since the request, so clearing the scene has itself called the callback.
        Assert.Equal(1, answers);
        // The callback still comes for a pack without a scene, with a resource whose scene is
        // null. The wait also gives the cleared Yard time to appear, which it must not.
        Resources.LoadScene("Hero", scene => answers += scene.scene == null ? 1 : 0);
        WaitUntil(() => answers == 2);
        Assert.Null(World.Find("Well"));
        Assert.Contains("holds no scene \"Hero\"", Logged[^2].Text);
    }
}
