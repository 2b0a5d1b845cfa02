/*
 * Tests how a dragged item behaves from press to release: with a copy, without one, and inside a
 * scroll view. DragProbe derives from the item under test and writes each overridden call into the
 * static list Calls, which the tests compare or read after sending touches through Press, Move and
 * Release. Original and copy share that list, so the order between the two objects can be checked
 * as well. AddProbe empties it and has to run before the first touch.
 */
using Engine;

public class DragDropTests : UiTest
{
    [Fact]
    public void A_copy_takes_the_drag_over_meets_the_surface_and_ends()
    {
        EventRecorder slot = AddTouchable("Slot", 200f, 0f, 60, 60);
        DragProbe probe = AddProbe(clones: true);
        World.Step();

        // The first move is enough to make the copy, so two probes exist while the finger is down
        // and the original stays at -200. The second move brings the copy over Slot, which gives
        // two "copy: move" entries in all.
        Press(-200f, 0f);
        Move(0f, 0f);
        Assert.Equal(2, World.FindAll<DragProbe>().Length);
        Assert.Equal(new Vector3(-200f, 0f, 0f), probe.Transform.LocalPosition);
        Move(200f, 0f);
        Release();

        Assert.Equal(
            [
                "item: press",
                "item: drag start",
                "item: start dragging",
                "item: set up",
                "copy: begin",
                "copy: move",
                "copy: move",
                "copy: release over Slot",
                "copy: end",
                "item: release",
            ],
            DragProbe.Calls
        );
        Assert.Contains("drop Icon(Clone)", slot.Heard);
        // The copy is gone again after the drop, which leaves the original as the single probe.
        Assert.Single(World.FindAll<DragProbe>());
    }

    [Fact]
    public void An_item_without_copies_goes_home_or_into_a_container()
    {
        SceneObject bag = AddTouchable("Bag", 200f, 0f, 100, 100).SceneObject;
        bag.AddComponent<DropContainer>();
        DragProbe probe = AddProbe(clones: false);
        World.Step();

        // Nothing lies at (0, 200), so the item returns to its old parent and place. The next drag
        // depends on that, because Drag presses at (-200, 0) each time.
        Drag(0f, 200f);
        Assert.Equal(Root.Transform, probe.Transform.Parent);
        Assert.Equal(new Vector3(-200f, 0f, 0f), probe.Transform.LocalPosition);

        Drag(200f, 0f);
        Assert.Equal(bag.Transform, probe.Transform.Parent);
        // Inside the bag the item must not keep a panel of its own; its widget belongs to the
        // panel of the surrounding tree again.
        Assert.Null(probe.GetComponent<Panel>());
        Assert.Same(Panel, probe.GetComponent<Widget>()!.Panel);
        World.Step();
        Click(200f, 0f);
        Assert.Equal("item: release", DragProbe.Calls[^1]);

        void Drag(float x, float y)
        {
            Press(-200f, 0f);
            Move(0f, 100f);
            Move(x, y);
            Release();
        }
    }

    [Fact]
    public void An_item_that_wants_to_be_held_leaves_quick_drags_to_the_scroll_view()
    {
        SceneObject list = World.Ui.AddChild(Root, "List");
        list.AddComponent<Panel>().Clipping = PanelClipping.SoftClip;
        ScrollView view = list.AddComponent<ScrollView>();
        view.Movement = ScrollMovement.Unrestricted;
        // The region is given as centre and size, so it reaches from -350 to -50 and has the item
        // in its middle.
        view.Panel.ClipRegion = new(-200f, 0f, 300f, 300f);
        DragProbe probe = AddProbe(clones: true, parent: list);
        probe.HoldDelay = 1f;
        World.Step();

        // The finger moves at once, long before the HoldDelay of one second is over, so the view
        // scrolls and no copy is made.
        Press(-200f, 0f);
        Move(-180f, 0f);
        Assert.True(view.IsDragging);
        Assert.Single(World.FindAll<DragProbe>());
        Release();

        view.SetDragAmount(0f, 0f);
        World.Step();
        // Asks for the item's present place instead of assuming -200, because the view has been
        // scrolled and set back in between.
        Vector3 place = Root.Transform.InverseTransformPoint(probe.Transform.Position);
        Press(place.x, place.y);
        // One step of 1.1 seconds exceeds the delay of 1, so the copy appears without any movement
        // of the finger.
        World.Step(1.1f);
        Assert.False(view.IsDragging);
        Assert.Equal(2, World.FindAll<DragProbe>().Length);
    }

    private DragProbe AddProbe(bool clones, SceneObject? parent = null)
    {
        // Calls is static and outlives a test, so entries of an earlier one would otherwise stand
        // at the front of the list.
        DragProbe.Calls.Clear();
        var probe = Add<Widget>("Icon", -200f, 0f, 50, 50, parent).SceneObject.AddComponent<DragProbe>();
        probe.ClonesOnDrag = clones;
        return probe;
    }
}

public sealed class DragProbe : DragDropItem
{
    public static readonly List<string> Calls = [];

    /// <summary>
    /// A probe with an Original is a copy. The overrides note their call before they run the base
    /// method, so an outer call is listed ahead of those it causes: "drag start" comes before
    /// "start dragging".
    /// </summary>
    private void Note(string call) => Calls.Add((Original == null ? "item: " : "copy: ") + call);

    protected override void OnPress(bool pressed)
    {
        Note(pressed ? "press" : "release");
        base.OnPress(pressed);
    }

    protected override void OnDragStart()
    {
        Note("drag start");
        base.OnDragStart();
    }

    public override void StartDragging()
    {
        Note("start dragging");
        base.StartDragging();
    }

    /// <summary>
    /// Runs on the original, with the copy as its argument, which is why the list says "item: set
    /// up".
    /// </summary>
    protected override void SetupClone(SceneObject clone) => Note("set up");

    protected override void OnDragDropStart()
    {
        Note("begin");
        base.OnDragDropStart();
    }

    protected override void OnDragDropMove(Vector2 way)
    {
        Note("move");
        base.OnDragDropMove(way);
    }

    protected override void OnDragDropRelease(SceneObject? surface)
    {
        Note($"release over {surface?.Name ?? "nothing"}");
        base.OnDragDropRelease(surface);
    }

    protected override void OnDragDropEnd() => Note("end");
}
