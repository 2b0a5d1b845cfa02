/*
 * Plays pointer, mouse and key input frame by frame and checks which objects hear which events,
 * and in what order. Tests place touchable widgets on the root panel, let a frame pass so that
 * they are in place, then act through the base class's helpers, which advance the world
 * themselves. EventRecorder lists what its object hears. AddMenu serves the tests about screens
 * that open under a tapping finger, where the time between clicks decides the outcome, so the
 * lengths passed to World.Step matter there.
 */
using Engine;

public class TouchTests : UiTest
{
    [Fact]
    public void Press_release_and_click_arrive_in_this_order_at_components_and_listeners()
    {
        EventRecorder button = AddTouchable("Button", 100f, 50f, 200, 80);
        var heard = new List<string>();
        EventListener listener = EventListener.Of(button.SceneObject);
        listener.OnPress = (item, isPressed) => heard.Add($"{item.Name} {isPressed}");
        listener.OnClick = item => heard.Add($"{item.Name} click");
        World.Ui.Clicked += item => heard.Add($"any click: {item.Name}");
        World.Step();

        Click(100f, 50f);

        // The object is selected between release and click. In the second list, the global Clicked
        // event comes before the object's own OnClick, an order that AddMenu relies on.
        Assert.Equal(["press", "release", "select", "click"], button.Heard);
        Assert.Equal(["Button True", "Button False", "any click: Button", "Button click"], heard);
    }

    [Fact]
    public void A_drag_past_the_threshold_suppresses_the_click()
    {
        EventRecorder item = AddTouchable("Item", 0f, 0f, 400, 400);
        World.Step();

        Press(0f, 0f);
        // A way of 5 units still counts as a click.
        Move(5f, 0f);
        Release();
        Assert.Contains("click", item.Heard);

        item.Heard.Clear();
        Press(0f, 0f);
        Move(6f, 0f);
        Move(30f, 0f);
        Move(30f, 7f);
        Release();
        // The move to 6 leaves no drag of its own; the first one reports all 30 units since the
        // press, the next only the 7 since then. The release comes last, with no click.
        Assert.Equal(["press", "drag start", "drag 30 0", "drag 0 7", "drag out", "drag end", "release"], item.Heard);
    }

    [Fact]
    public void Of_two_overlapping_widgets_the_one_drawn_later_is_touched()
    {
        EventRecorder first = AddTouchable("First", 0f, 0f, 100, 100);
        EventRecorder second = AddTouchable("Second", 20f, 0f, 100, 100);
        World.Step();
        // First reaches from -50 to 50 and Second from -30 to 70, so this place lies on both.
        Click(0f, 0f);
        Assert.Empty(first.Heard);

        first.GetComponent<Widget>()!.Depth = 5;
        second.Heard.Clear();
        World.Step();
        Click(0f, 0f);
        Assert.NotEmpty(first.Heard);
        // Second was selected by the earlier click and may hear that it loses this, so only a
        // click is ruled out.
        Assert.DoesNotContain("click", second.Heard);

        // A panel of higher depth lies over everything, whatever its widgets' depths.
        SceneObject window = World.Ui.AddChild(Root, "Window");
        window.AddComponent<Panel>().Depth = 1;
        EventRecorder third = AddTouchable("Third", 0f, 0f, 100, 100, window);
        World.Step();
        Click(0f, 0f);
        Assert.Contains("click", third.Heard);
    }

    [Fact]
    public void What_is_hidden_faded_or_clipped_away_hears_nothing()
    {
        SceneObject window = World.Ui.AddChild(Root, "Window");
        Panel clipped = window.AddComponent<Panel>();
        clipped.Clipping = PanelClipping.SoftClip;
        clipped.ClipRegion = new(0f, 0f, 100f, 100f);
        EventRecorder item = AddTouchable("Item", 0f, 0f, 400, 100, window);
        World.Step();

        // The item reaches to 200, so 120 is on it but outside the clipped region, while 40 is
        // inside both.
        Click(120f, 0f);
        Assert.Empty(item.Heard);
        Click(40f, 0f);
        Assert.Contains("click", item.Heard);

        // Drops the selection before the list is cleared. Otherwise a "deselect" could land in the
        // list that must stay empty.
        World.Ui.Select(null);
        item.Heard.Clear();
        clipped.Alpha = 0f;
        World.Step();
        Click(40f, 0f);
        Assert.Empty(item.Heard);

        // Makes the panel visible again, so that the next silence can only come from the inactive
        // item.
        clipped.Alpha = 1f;
        item.SceneObject.SetActive(false);
        World.Step();
        Click(40f, 0f);
        Assert.Empty(item.Heard);
    }

    [Fact]
    public void A_dropped_object_is_told_to_what_lies_under_the_finger()
    {
        EventRecorder icon = AddTouchable("Icon", -200f, 0f, 50, 50);
        EventRecorder slot = AddTouchable("Slot", 200f, 0f, 50, 50);
        World.Step();

        Press(-200f, 0f);
        // One jump of 400 units passes the drag threshold and reaches the slot in the same frame.
        Move(200f, 0f);
        Release();

        // The slot hears "drag out" before "drop", so a handler can't count on still being dragged
        // over when the drop arrives.
        Assert.Equal(["drag over", "drag out", "drop Icon"], slot.Heard);
        Assert.Equal(["press", "drag start", "drag 400 0", "drag out", "drag end", "release"], icon.Heard);
    }

    [Fact]
    public void Two_fingers_press_two_buttons()
    {
        EventRecorder left = AddTouchable("Left", -200f, 0f, 50, 50);
        EventRecorder right = AddTouchable("Right", 200f, 0f, 50, 50);
        World.Step();

        Press(-200f, 0f, finger: 1);
        Press(200f, 0f, finger: 2);
        Release(1);
        Release(2);

        // Each finger keeps its own pressed object, but there is one selection: Right takes it on
        // its release, and Left hears "deselect" after its click.
        Assert.Equal(["press", "release", "select", "click", "deselect"], left.Heard);
        Assert.Equal(["press", "release", "select", "click"], right.Heard);
    }

    [Fact]
    public void The_mouse_hovers_without_a_button_and_notices_what_moves_under_it()
    {
        EventRecorder item = AddTouchable("Item", 0f, 0f, 100, 100);
        World.Step();
        World.Input.MoveMouse(PixelOf(10f, 0f));
        World.Step();
        Assert.Equal(["hover"], item.Heard);
        Assert.Equal(item.SceneObject, World.Ui.HoveredObject);

        // The mouse rests while the item moves to 250 to 350. Two frames follow, and the list
        // shows that "leave" comes just once.
        item.Transform.LocalPosition = new(300f, 0f, 0f);
        World.Step();
        World.Step();
        Assert.Equal(["hover", "leave"], item.Heard);
    }

    [Fact]
    public void Cameras_take_touches_only_on_their_event_layers()
    {
        EventRecorder item = AddTouchable("Item", 0f, 0f, 100, 100);
        UiCamera camera = World.Ui.Cameras[0];
        World.Step();

        camera.EventMask = 0;
        Click(0f, 0f);
        Assert.Empty(item.Heard);

        // -1 has every bit set, so it takes all layers.
        camera.EventMask = -1;
        Click(0f, 0f);
        Assert.NotEmpty(item.Heard);
    }

    [Fact]
    public void Touches_of_a_world_camera_go_to_the_nearest_collider()
    {
        var eye = new SceneObject("Eye");
        eye.AddComponent<Camera>().Depth = -1f;
        eye.AddComponent<UiCamera>().Kind = UiEventKind.World;
        eye.Transform.Position = new(0f, 0f, -5f);
        var model = new SceneObject("Model");
        model.AddComponent<BoxCollider>();
        var recorder = model.AddComponent<EventRecorder>();
        EventRecorder button = AddTouchable("Button", 0f, 200f, 100, 100);
        World.Step();

        Click(0f, 0f);
        Click(0f, 200f);

        Assert.Contains("click", recorder.Heard);
        Assert.Contains("click", button.Heard);
        // The click at y = 200 belongs to the button alone; the model must not hear it as well.
        Assert.Single(recorder.Heard, "click");
    }

    [Fact]
    public void A_handler_that_throws_is_logged_and_all_others_hear_the_click()
    {
        SceneObject item = Add<Widget>("Item", 0f, 0f, 100, 100).SceneObject;
        item.AddComponent<TouchArea>();
        EventListener.Of(item).OnClick = _ => throw new InvalidOperationException("broken slot");
        EventRecorder recorder = item.AddComponent<EventRecorder>();
        int clicks = 0;
        World.Ui.Clicked += _ => throw new InvalidOperationException("broken listener");
        // Throwing in a plain multicast delegate would end the call there. That this second
        // listener still counts shows that each is called on its own.
        World.Ui.Clicked += _ => clicks++;
        World.Step();

        Click(0f, 0f);

        Assert.Contains("click", recorder.Heard);
        Assert.Equal(1, clicks);
        Assert.Equal(["broken listener", "broken slot"], Logged.Select(entry => entry.Exception!.Message));
    }

    [Fact]
    public void Keys_can_be_further_fingers()
    {
        EventRecorder button = AddTouchable("button", 200f, 0f, 80, 80);
        button.SceneObject.AddComponent<KeyFinger>().Press = Key.J;
        EventRecorder stick = AddTouchable("stick", -200f, 0, 80, 80);
        KeyFinger keys = stick.SceneObject.AddComponent<KeyFinger>();
        (keys.Left, keys.Up, keys.Reach) = (Key.A, Key.W, 50f);

        World.Input.Press(Key.A);
        World.Step();
        Strike(Key.J);
        World.Input.Press(Key.W);
        for (int i = 0; i < 3; i++)
            World.Step();
        // Switching the component off must lift its finger, which gives the stick its "release".
        keys.Enabled = false;
        World.Step();
        // The menu covers the button. The next strike of J must reach neither of them, so the
        // button's list stays at one click.
        EventRecorder menu = AddTouchable("menu", 0f, 0f, 900, 700);
        menu.SceneObject.AddComponent<Panel>().Depth = 1;
        World.Step();
        Strike(Key.J);

        Assert.Empty(Touches(menu));
        Assert.Equal(["press", "release", "click"], Touches(button));
        // A alone puts the finger at (-50, 0). With W it goes to the diagonal at the same reach,
        // about (-35, 35), a way of (14.6, 35.4), rounded to 15 and 35.
        Assert.Equal(["press", "drag -50 0", "drag 15 35", "release"], Touches(stick));

        // Keeps presses, releases, clicks and drags with their ways, which are the calls with
        // digits; hover, selection and drag start are left out.
        static IEnumerable<string> Touches(EventRecorder recorder) =>
            recorder.Heard.Where(call => call is "press" or "release" or "click" || call.Any(char.IsDigit));
    }

    /// <summary>Adds a button that opens a screen with an item at the same place.</summary>
    private EventRecorder AddMenu()
    {
        SceneObject menu = new SceneObject("Menu") { Layer = Layers.UI };
        menu.AddComponent<UiRoot>();
        menu.AddComponent<Panel>().Depth = 1;
        EventRecorder item = AddTouchable("Item", 0f, 0f, 400, 100, menu);
        menu.SetActive(false);
        AddTouchable("Open", 0f, 0f, 100, 100);
        // Any click opens the menu, wherever it lands. As Clicked comes before OnClick, an item
        // whose OnClick closes the menu still ends with it closed.
        World.Ui.Clicked += _ => menu.SetActive(true);
        World.Step(0.5f);
        return item;
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.2f)]
    [InlineData(0.5f)]
    public void A_new_screen_takes_a_click_once_the_player_has_seen_it_however_long_frames_are(float frame)
    {
        EventRecorder item = AddMenu();
        ClickSlowly();
        // Waits at least 0.35 seconds in whole frames: four of 0.1, two of 0.2 or one of 0.5.
        for (float seen = 0f; seen < 0.35f; seen += frame)
            World.Step(frame);
        ClickSlowly();
        Assert.Contains("click", item.Heard);

        void ClickSlowly()
        {
            // Doesn't use Click, because the frames between press and release must have the tested
            // length too.
            World.Input.PressPointer(1, PixelOf(0f, 0f));
            World.Step(frame);
            World.Input.ReleasePointer(1);
            World.Step(frame);
        }
    }

    [Fact]
    public void A_finger_that_rests_clicks_what_it_has_pressed_unless_something_covers_that()
    {
        EventRecorder button = AddTouchable("Button", 0f, 0f, 200, 60);
        World.Step();
        // At scale 0.94 the button's edge moves from 100 to 94, so the resting finger is now
        // outside it. The click must come all the same.
        Press(98f, 0f);
        button.Transform.LocalScale = new(0.94f, 0.94f, 1f);
        World.Step();
        Release();
        Assert.Contains("click", button.Heard);

        button.Heard.Clear();
        Press(0f, 0f);
        // Made later, the window lies in front of the pressed button.
        AddTouchable("Window", 0f, 0f, 400, 400);
        World.Step();
        Release();
        Assert.DoesNotContain("click", button.Heard);
    }

    [Fact]
    public void What_is_behind_a_screen_gets_none_of_the_quick_clicks_that_close_it()
    {
        EventRecorder item = AddMenu();
        EventRecorder behind = AddTouchable("Behind", 0f, 0f, 100, 100);
        SceneObject menu = item.Transform.Parent!.SceneObject;
        menu.SetActive(true);
        EventListener.Of(item.SceneObject).OnClick = _ => menu.SetActive(false);
        World.Step();
        World.Step();

        // The first click that the item takes closes the menu. The later ones fall on the place of
        // Behind and must be swallowed.
        for (int click = 0; click < 4; click++)
        {
            Click(0f, 0f);
            World.Step(0.1f);
        }
        Assert.Contains("click", item.Heard);
        Assert.Empty(behind.Heard);
        Click(48f, 0f); // A place of its own, so a new wish.
        Assert.Contains("click", behind.Heard);
    }

    [Fact]
    public void Who_goes_on_tapping_soon_touches_what_has_appeared()
    {
        EventRecorder item = AddMenu();
        List<int> clicks = [];
        for (int tap = 0; tap < 6; tap++)
        {
            Click(0f, 0f);
            World.Step(0.08f);
            World.Step(0.08f);
            clicks.Add(item.Heard.Count(static call => call == "click"));
        }
        // The first tap opens the menu, the next three come too soon, and the fifth and sixth
        // count. Each tap is followed by 0.16 seconds.
        Assert.Equal([0, 0, 0, 0, 1, 2], clicks);
        item.Heard.Clear();
        Click(0f, 0f);
        Click(0f, 0f);
        Assert.Equal(2, item.Heard.Count(static call => call == "click"));
    }

    [Fact]
    public void What_a_click_has_opened_gets_no_part_of_a_double_click()
    {
        EventRecorder item = AddMenu();

        Click(0f, 0f);
        World.Step(0.3f); // Drawing the menu for the first time takes a moment.
        // Both clicks are within 3 units of the one that opened the menu, so they count as part of
        // it, even after 0.3 seconds.
        Click(3f, 0f);
        Click(0f, 3f);
        Assert.Empty(item.Heard);
        // 100 is on the item but far from the first click, so it is taken without any wait.
        Click(100f, 0f);
        Assert.Contains("click", item.Heard);
        item.Heard.Clear();
        // After half a second without a click, the old place works again.
        for (int frame = 0; frame < 10; frame++)
            World.Step(0.05f);
        Click(0f, 0f);
        Assert.Contains("click", item.Heard);
    }

    [Fact]
    public void Keys_act_for_what_nothing_in_front_covers()
    {
        SceneObject figure = new("figure");
        SceneObject button = AddTouchable("button", 200f, 0f, 80, 80).SceneObject;
        Assert.Equal((true, true), Ask());

        SceneObject view = AddTouchable("area for dragging", 0f, 0f, 2000, 2000).SceneObject;
        // Depth -1 puts the area behind the button but still in front of the figure, which has no
        // widget. So only the figure loses its keys.
        view.GetComponent<Widget>()!.Depth = -1;
        Assert.Equal((false, true), Ask());
        Assert.True(World.Ui.LeavesKeysTo(view));

        SceneObject lesson = AddTouchable("lesson", 0f, 0f, 2000, 2000).SceneObject;
        lesson.AddComponent<Panel>().Depth = 1;
        Assert.Equal((false, false), Ask());
        TouchArea hole = AddTouchable("hole", 0f, 0f, 10, 10, lesson).GetComponent<TouchArea>()!;
        // Behind names the button for which the lesson lets keys through, though the hole at the
        // middle doesn't lie over it.
        hole.Behind = button;
        Assert.Equal((false, true), Ask());

        lesson.Destroy();
        view.Destroy();
        Assert.Equal((true, true), Ask());

        (bool Figure, bool Button) Ask()
        {
            // A frame must pass before the question, so that widgets just added or destroyed
            // count.
            World.Step();
            return (World.Ui.LeavesKeysTo(figure), World.Ui.LeavesKeysTo(button));
        }
    }
}
