/*
 * Pins down which callbacks components get, when, and in what order, from the first activation to
 * the end of the world. The tests put recorders on objects, step the world and compare the text
 * from Calls. Reading Calls also empties the list, so each comparison covers what happened since
 * the last read. The list is static, so the constructor clears what an earlier test left.
 */
using Engine;

public class LifeCycleTests : WorldTest
{
    public LifeCycleTests() => Recorder.Calls.Clear();

    private static string Calls
    {
        get
        {
            string text = string.Join(", ", Recorder.Calls);
            Recorder.Calls.Clear();
            return text;
        }
    }

    [Fact]
    public void Components_below_an_object_are_found_by_a_type_that_is_known_while_it_runs()
    {
        var top = new SceneObject("top");
        var child = new SceneObject("child");
        child.Transform.SetParent(top.Transform);
        BoxCollider box = child.AddComponent<BoxCollider>();
        // The search goes by the base type and finds the derived collider. A child that is
        // switched off is passed over unless the call asks for inactive ones.
        Assert.Same(box, top.GetComponentInChildren(typeof(Collider)));
        child.SetActive(false);
        Assert.Null(top.GetComponentInChildren(typeof(Collider)));
        Assert.Equal([box], top.GetComponentsInChildren(typeof(Collider), includeInactive: true));
    }

    [Fact]
    public void Adding_to_an_active_object_has_created_and_enabled_when_the_call_returns()
    {
        new SceneObject("a").AddComponent<Recorder>();
        Assert.Equal("a created, a enabled", Calls);

        World.Step(0.05f);
        // This step is long enough for a physics step, which comes before the frame. The next one,
        // of 0.01, isn't.
        Assert.Equal("a start, a fixed, a frame, a late", Calls);
        World.Step(0.01f);
        Assert.Equal("a frame, a late", Calls);
    }

    [Fact]
    public void An_object_that_was_never_active_is_created_at_its_first_activation_parents_first()
    {
        var parent = new SceneObject("parent");
        parent.SetActive(false);
        var child = new SceneObject("child");
        child.Transform.SetParent(parent.Transform);
        // The child gets its recorder before the parent does, so the expected order can't come
        // from the order of adding.
        child.AddComponent<Recorder>();
        parent.AddComponent<Recorder>();
        World.Step();
        Assert.Equal("", Calls);

        parent.SetActive(true);
        // The whole tree is created before any of it is enabled. Later switches don't create it
        // again.
        Assert.Equal("parent created, child created, parent enabled, child enabled", Calls);
        parent.SetActive(false);
        parent.SetActive(true);
        Assert.Equal("parent disabled, child disabled, parent enabled, child enabled", Calls);
    }

    [Fact]
    public void An_object_may_switch_itself_off_while_it_is_created()
    {
        var item = new SceneObject("a");
        item.SetActive(false);
        item.AddComponent<Recorder>().When["created"] = () => item.SetActive(false);
        item.AddComponent<Recorder>();
        item.SetActive(true);
        World.Step();
        // Both recorders have the same object name. One entry means that the first was not enabled
        // after switching itself off and the second was not even created.
        Assert.Equal("a created", Calls);
    }

    [Fact]
    public void Destroyed_is_absent_at_once_and_gone_at_the_end_of_the_frame()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child");
        child.Transform.SetParent(parent.Transform);
        Recorder component = child.AddComponent<Recorder>();
        World.Step(0.01f);
        // Reading throws away the entries of the set-up.
        _ = Calls;

        parent.Destroy();
        // A second Destroy must not lead to a second set of callbacks.
        parent.Destroy();
        Assert.False(parent.IsAlive() || child.IsAlive() || component.IsAlive());
        Assert.Null(World.Find("child"));
        Assert.Null(child.GetComponent<Recorder>());
        // The objects already count as gone, but their callbacks wait for the end of the next
        // step. They get no further frame before that.
        Assert.Equal("", Calls);

        World.Step(0.01f);
        Assert.Equal("child disabled, child destroyed", Calls);
        Assert.Empty(World.ActiveScene.Roots);
        World.Step(0.01f);
        Assert.Equal("", Calls);
    }

    [Fact]
    public void One_component_can_go_alone()
    {
        var item = new SceneObject("a");
        item.AddComponent<Recorder>().Destroy();
        Assert.Null(item.GetComponent<Recorder>());
        // This carries out the waiting destruction without running a frame, which is why no start
        // or frame is recorded.
        World.FinishSimulatedStep();
        Assert.Equal("a created, a enabled, a disabled, a destroyed", Calls);
        Assert.Single(item.Components);
    }

    [Fact]
    public void A_throwing_component_harms_no_other()
    {
        new SceneObject("bad").AddComponent<Thrower>();
        new SceneObject("good").AddComponent<Recorder>();
        World.Step(0.01f);
        Assert.EndsWith("good frame, good late", Calls);
        Assert.Equal("InvalidOperationException: on purpose\n(Thrower on bad)", Assert.Single(Logged).Text);
    }

    [Fact]
    public void Calls_go_by_order_number_then_by_creation_whatever_was_switched_meanwhile()
    {
        // The first is created before the second but enabled after it, which tells creation order
        // from the order of enabling.
        Recorder first = new SceneObject("first").AddComponent<Recorder>();
        new SceneObject("second").AddComponent<Recorder>();
        new SceneObject("camera").AddComponent<LateComer>();
        new SceneObject("network").AddComponent<EarlyComer>();
        World.Posted.Post(() => Recorder.Calls.Add("posted"));
        first.Enabled = false;
        World.Step(0.01f);
        first.Enabled = true;
        _ = Calls;
        World.Posted.Post(() => Recorder.Calls.Add("posted"));
        World.Step(0.01f);
        // The start of the newly enabled one comes before all frames. Then the network order goes
        // first, posted work follows, the plain components come by creation and the camera order
        // is last. The late pass keeps the same order without posted work.
        Assert.Equal(
            "first start, network frame, posted, first frame, second frame, camera frame,"
                + " network late, first late, second late, camera late",
            Calls
        );
    }

    [Fact]
    public void A_pause_is_heard_once()
    {
        new SceneObject("a").AddComponent<Pauser>();
        _ = Calls;
        // This sets true twice, but just a change of the value is heard.
        World.IsPaused = World.IsPaused = true;
        World.IsPaused = false;
        Assert.Equal("a paused True, a paused False", Calls);
    }

    [Fact]
    public void Quitting_is_heard_before_anything_is_destroyed()
    {
        new SceneObject("a").AddComponent<Recorder>();
        new SceneObject("b").AddComponent<Quitter>();
        _ = Calls;
        World.Dispose();
        // The listener on b hears of the end before a is taken down, though a was made first.
        // After that each object is disabled and destroyed before the next one's turn.
        Assert.Equal("b quit, a disabled, a destroyed, b disabled, b destroyed", Calls);
    }

    [Fact]
    public void A_loop_that_would_fill_the_memory_with_objects_ends()
    {
        World.MemoryLimit = 1;
        Assert.Throws<InsufficientMemoryException>(static () =>
        {
            // The loop has an end, so the test fails instead of running on if the limit doesn't
            // stop it.
            for (int i = 0; i < 1_000_000; i++)
                _ = new SceneObject("star");
        });
    }

    private class Thrower : Component
    {
        protected override void OnFrame()
        {
            // This has to stand before the throw to take effect. The component then fails in one
            // frame and not in each.
            Enabled = false;
            throw new InvalidOperationException("on purpose");
        }
    }

    /// <summary>
    /// This class and the next differ from Recorder in nothing but their order, so a changed place
    /// in the list comes from the attribute.
    /// </summary>
    [FrameOrder(FrameOrder.Camera)]
    private class LateComer : Recorder;

    [FrameOrder(FrameOrder.Network)]
    private class EarlyComer : Recorder;

    private class Pauser : Recorder, IPauseListener
    {
        public void OnPaused(bool paused) => Note($"paused {paused}");
    }

    private class Quitter : Recorder, IQuitListener
    {
        public void OnQuit() => Note("quit");
    }
}
