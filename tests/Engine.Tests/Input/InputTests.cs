/*
 * Checks how keys, wheel, text and pointers that are fed between frames appear to the game.
 * Feeding puts them in a queue, and World.Step shows them for the next frame, so the tests feed,
 * step and then read. A press and its release that come together are spread over two frames, as a
 * frame would otherwise miss the stroke. The tests also pin down how long such a queue may grow.
 */
using Engine;

public class InputTests : WorldTest
{
    private Input Input => World.Input;

    [Fact]
    public void What_is_fed_shows_for_one_frame_from_the_next_step_on()
    {
        Input.Press(Key.W);
        Input.TurnWheel(new(0f, 2f));
        Input.Type("hé");
        Assert.False(Input.IsPressed(Key.W));

        World.Step();
        Assert.True(Input.IsPressed(Key.W) && Input.IsHeld(Key.W));
        Assert.Equal(2f, Input.Scroll.y);
        Assert.Equal("hé", Input.Typed);

        // A press of a key that is held already must not look like a new stroke.
        Input.Press(Key.W); // Keyboards repeat held keys.
        World.Step();
        Assert.True(!Input.IsPressed(Key.W) && Input.IsHeld(Key.W));
        Assert.Equal(0f, Input.Scroll.y);
        Assert.Equal("", Input.Typed);

        Input.Release(Key.W);
        World.Step();
        Assert.True(Input.IsReleased(Key.W) && !Input.IsHeld(Key.W));
        World.Step();
        Assert.False(Input.IsReleased(Key.W));
    }

    /// <summary>Seven strokes a second, for ten seconds.</summary>
    [Theory]
    [InlineData(10, 0.4f)]
    [InlineData(5, 0.8f)]
    public void Who_hammers_a_key_on_a_slow_machine_need_not_wait_for_the_next_one(int framesPerSecond, float longest)
    {
        // If each stroke took one frame for its press and one for its release, 70 strokes would
        // need 140 frames. Ten seconds at 10 frames a second have 100, and the next key would wait
        // 4 seconds. Both rows allow four frames instead.
        int strokes = 0;
        for (int frame = 0; frame < 10 * framesPerSecond; frame++)
        {
            // Strikes as often as is due by this frame, which may be more than once on a slow
            // machine.
            for (; strokes < 7f * frame / framesPerSecond; strokes++)
                Strike(Key.J);
            World.Step(1f / framesPerSecond);
        }
        Strike(Key.K);
        int waited = 0;
        for (; !Input.IsPressed(Key.K); waited++)
            World.Step(1f / framesPerSecond);
        Assert.InRange((float)waited / framesPerSecond, 0f, longest);
        // Whatever was shortened on the way, the last release must arrive and the queue run empty.
        World.Step(1f);
        World.Step(1f);
        Assert.False(Input.IsHeld(Key.J));
        Assert.Empty(Input.KeyEvents);
    }

    /// <summary>
    /// Five strokes at once may shrink to two for a plain key, but pasting, deleting and clicking
    /// count each time, as a lost one would change the result.
    /// </summary>
    [Theory]
    [InlineData(Key.J, KeyModifiers.None, 2)]
    [InlineData(Key.V, KeyModifiers.Control, 5)]
    [InlineData(Key.Backspace, KeyModifiers.None, 5)]
    [InlineData(Key.Mouse0, KeyModifiers.None, 5)]
    public void Strokes_that_edit_and_clicks_all_count(Key key, KeyModifiers modifiers, int expected)
    {
        // Control goes down first and stays down, so each of the strokes carries it.
        if (modifiers == KeyModifiers.Control)
            Input.Press(Key.LeftControl);
        for (int i = 0; i < 5; i++)
            Strike(key);
        int seen = 0;
        // Five strokes need ten frames at two each, so 20 leave room for whatever is still
        // waiting.
        for (int frame = 0; frame < 20; frame++)
        {
            World.Step();
            seen += Input.IsPressed(key) ? 1 : 0;
        }
        Assert.Equal(expected, seen);
        Assert.False(Input.IsHeld(key));
    }

    [Fact]
    public void A_shortcut_knows_its_modifiers_and_is_taken_by_one()
    {
        Input.Press(Key.LeftControl);
        Input.Press(Key.R);
        World.Step();
        Assert.Equal(
            [(Key.LeftControl, true, KeyModifiers.Control), (Key.R, true, KeyModifiers.Control)],
            Input.KeyEvents.Select(each => (each.Key, each.IsDown, each.Modifiers))
        );
        // Taking the event of R leaves that of Control untouched.
        Input.KeyEvents[1].Use();
        Assert.Single(Input.KeyEvents, each => each.IsUsed);

        Input.Release(Key.LeftControl);
        Input.Release(Key.R);
        World.Step();
        // Modifiers are those at the moment of the event: Control was released before R, so R goes
        // up without it. The event is a new one and not taken yet.
        Assert.Equal((Key.R, false, KeyModifiers.None, false), Describe(Input.KeyEvents[1]));
        World.Step();
        Assert.Empty(Input.KeyEvents);

        static (Key, bool, KeyModifiers, bool) Describe(KeyEvent each) =>
            (each.Key, each.IsDown, each.Modifiers, each.IsUsed);
    }

    [Fact]
    public void A_gyroscope_tells_nothing_while_it_is_off()
    {
        Input.RotationRate = new(0f, 1f, 0f);
        // The rate is kept though it isn't shown, and it appears as soon as measuring is on,
        // without a step.
        Assert.Equal(Vector3.Zero, Input.RotationRate);
        Input.MeasuresRotation = true;
        Assert.Equal(new Vector3(0f, 1f, 0f), Input.RotationRate);
    }

    /// <summary>
    /// Both taps have the same number, so each phase needs a frame of its own, or the second
    /// beginning would cover the first end.
    /// </summary>
    [Fact]
    public void A_double_tap_within_one_frame_is_seen_as_two()
    {
        for (int i = 0; i < 2; i++)
        {
            Input.PressPointer(3, new(10f, 20f));
            Input.ReleasePointer(3);
        }
        var phases = new List<PointerPhase>();
        for (int i = 0; i < 5; i++)
        {
            World.Step();
            phases.AddRange(Input.Pointers.Select(pointer => pointer.Phase));
        }
        Assert.Equal([PointerPhase.Began, PointerPhase.Ended, PointerPhase.Began, PointerPhase.Ended], phases);
    }

    [Fact]
    public void A_click_keeps_its_place_though_the_mouse_hurries_on()
    {
        Input.MoveMouse(new(100f, 50f));
        Input.Press(Key.Mouse0);
        Input.MoveMouse(new(300f, 50f));
        Input.Release(Key.Mouse0);

        World.Step();
        Assert.True(Input.IsPressed(Key.Mouse0));
        // The place is that of the press, not the one the mouse has reached since, or the click
        // would hit something else.
        Assert.Equal(new(0, PointerPhase.Began, new(100f, 50f), Vector2.Zero), Input.FindPointer(Input.MousePointer));
        World.Step();
        Assert.True(Input.IsReleased(Key.Mouse0));
        // The way since the frame before: 300 - 100 = 200.
        Assert.Equal(new(0, PointerPhase.Ended, new(300f, 50f), new(200f, 0f)), Input.FindPointer(Input.MousePointer));
        World.Step();
        Assert.Empty(Input.Pointers);
    }

    [Fact]
    public void Fingers_move_and_rest_beside_each_other()
    {
        Input.PressPointer(1, new(0f, 0f));
        Input.PressPointer(2, new(50f, 50f));
        World.Step();
        Input.MovePointer(2, new(55f, 50f));
        // Two moves in one frame become one, measured from the place in the last frame: 60 - 50 =
        // 10.
        Input.MovePointer(2, new(60f, 50f));
        World.Step();
        Assert.Equal(
            [
                new Pointer(1, PointerPhase.Stationary, new(0f, 0f), Vector2.Zero),
                new Pointer(2, PointerPhase.Moved, new(60f, 50f), new(10f, 0f)),
            ],
            Input.Pointers
        );
    }

    [Fact]
    public void The_mouse_is_a_finger_only_when_asked_to()
    {
        Input.MouseIsPointer = false;
        Input.Press(Key.Mouse0);
        World.Step();
        Assert.True(Input.IsHeld(Key.Mouse0));
        Assert.Empty(Input.Pointers);
    }

    /// <summary>
    /// Feeds a press and its release with no step between them, a stroke shorter than a frame.
    /// </summary>
    private void Strike(Key key)
    {
        Input.Press(key);
        Input.Release(key);
    }
}
