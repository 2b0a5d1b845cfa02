/*
 * Sends X events to a real hidden window and checks what the engine's input makes of them when
 * several arrive before one frame. The tests step the window first, queue events through XHand,
 * then step on and gather what the frames report. The last one also checks where the picture lies
 * in a window of another shape. Off Linux, whatever needs XHand is left out.
 */
using Desktop;
using Engine;
using Raylib_cs;

public class WindowInputTests : WindowTest
{
    [WindowFact]
    public void What_is_tapped_between_two_frames_goes_down_and_up_in_the_order_of_tapping()
    {
        if (!OperatingSystem.IsLinux())
            return; // XHand needs an X server.
        // The window is made on first use, and XHand throws unless one with this title exists
        // already.
        Window.Step(0.05f);
        using var hand = new XHand(GameWindow.Title);
        hand.TapKey('w');
        hand.TapKey('w');
        hand.Click(30, 50);

        var seen = new List<string>();
        for (int frame = 0; frame < 8; frame++)
        {
            Window.Step(0.05f);
            foreach (Key key in new[] { Key.W, Key.Mouse0 })
            {
                // Two taps merged into one frame would leave a single down and up here, and the
                // four entries expected for W would not come together.
                if (World.Input.IsPressed(key))
                    seen.Add($"{key} down");
                if (World.Input.IsReleased(key))
                    seen.Add($"{key} up");
            }
            // X counts y from the top, the engine from the bottom: 50 becomes 180 - 50 = 130.
            foreach (Pointer pointer in World.Input.Pointers)
                Assert.Equal(new(30f, Height - 50f), pointer.Position);
        }
        Assert.Equal(["Mouse0 down", "Mouse0 up"], seen.Where(each => each.StartsWith("Mouse")));
        Assert.Equal(["W down", "W up", "W down", "W up"], seen.Where(each => each.StartsWith('W')));
    }

    [WindowFact]
    public void Each_notch_of_the_wheel_between_two_frames_counts()
    {
        if (!OperatingSystem.IsLinux())
            return; // XHand needs an X server.
        const uint away = 4;
        const uint left = 6;
        Window.Step(0.05f);
        using var hand = new XHand(GameWindow.Title);
        for (int i = 0; i < 5; i++)
            hand.Click(30, 50, away);
        hand.Click(30, 50, left);
        Vector2 turned = default;
        for (int frame = 0; frame < 4; frame++)
        {
            Window.Step(0.05f);
            // Notches may be spread over frames, so the turning is summed: five away give y 5, the
            // one to the left gives x 1.
            turned += World.Input.Scroll;
        }
        Assert.Equal(new(1f, 5f), turned);
    }

    [WindowFact]
    public void A_letter_and_Enter_between_two_frames_end_a_text_that_has_the_letter()
    {
        if (!OperatingSystem.IsLinux())
            return; // XHand needs an X server.
        const char enter = '\uFF0D';
        Window.Step(0.05f);
        using var hand = new XHand(GameWindow.Title);
        hand.TapKey('o');
        hand.TapKey(enter);

        string typed = "";
        for (int frame = 0; frame < 8; frame++)
        {
            Window.Step(0.05f);
            typed += World.Input.Typed;
            // Stopping here keeps the frame in which Enter goes down as the current one for the
            // checks below, with the letter already collected.
            if (World.Input.IsPressed(Key.Enter))
                break;
        }
        Assert.True(World.Input.IsPressed(Key.Enter));
        Assert.Equal("o", typed);
    }

    [WindowFact]
    public void What_is_typed_between_two_frames_keeps_the_order_of_letters_and_keys()
    {
        if (!OperatingSystem.IsLinux())
            return; // XHand needs an X server.
        const char backspace = '\uFF08';
        const char control = '\uFFE3';
        SceneObject item = new("Field");
        item.AddComponent<Widget>();
        item.AddComponent<TouchArea>();
        InputField field = item.AddComponent<InputField>();
        Window.Step(0.05f);
        field.Focus();
        using var hand = new XHand(GameWindow.Title);
        // olag less its g, then f, gives olaf; a backspace handled after all the letters would
        // leave olag.
        foreach (char key in $"olag{backspace}f")
            hand.TapKey(key);
        Type();
        Assert.Equal("olaf", field.Text);

        // Control and a select the whole text, so x replaces it; otherwise olafx would be left.
        hand.Hold(control, () => hand.TapKey('a'));
        hand.TapKey('x');
        Type();
        Assert.Equal("x", field.Text);

        void Type()
        {
            for (int frame = 0; frame < 8; frame++)
                Window.Step(0.05f);
        }
    }

    [WindowFact]
    public void A_tall_window_shows_its_picture_between_bars_and_clicks_find_their_place_in_it()
    {
        Camera.Background = Engine.Color.Green;
        Window.Step(0.05f);
        Raylib.SetWindowSize(300, 425);
        Picture picture = Draw();
        Assert.Equal((300, 225), (picture.Width, picture.Height));

        string file = Path.GetTempFileName();
        Window.SaveScreenshot(file);
        Image window = Raylib.LoadImageFromMemory(".png", File.ReadAllBytes(file));
        File.Delete(file);
        Assert.Equal((300, 425), (window.Width, window.Height));
        // The picture takes 225 of 425 rows, which leaves 100 for each bar: rows 98 and 327 lie in
        // the bars, 102 and 322 in the picture.
        int[] greens = [.. new[] { 98, 102, 322, 327 }.Select(y => (int)Raylib.GetImageColor(window, 150, y).G)];
        Raylib.UnloadImage(window);
        Assert.True(greens is [0, > 200, > 200, 0], string.Join(' ', greens));

        if (!OperatingSystem.IsLinux())
            return;
        using var hand = new XHand(GameWindow.Title);
        // Row 100 is the picture's top edge, so counted from its bottom edge at 325 the pointer is
        // at 225.
        hand.Click(10, 100);
        Window.Step(0.05f);
        Window.Step(0.05f);
        Assert.Equal(new(10f, 225f), World.Input.FindPointer(Input.MousePointer)!.Value.Position);
    }
}
