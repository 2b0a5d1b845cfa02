using Engine;

public class ControlTests : UiTest
{
    [Fact]
    public void A_button_runs_its_calls_and_one_that_is_switched_off_hears_nothing()
    {
        Widget widget = Add<Widget>("Button", 0f, 0f, 100, 50);
        Button button = widget.SceneObject.AddComponent<Button>();
        var counter = Root.AddComponent<Counter>();
        button.Calls = [new() { Target = counter, Method = nameof(Counter.Add) }];
        button.Clicked += counter.Add;
        button.Clicked += counter.Add;
        World.Step();

        Click(0f, 0f);
        Assert.Equal(3, counter.Count);

        button.Enabled = false;
        EventListener.Of(button.SceneObject).OnClick = _ => counter.Add();
        Click(0f, 0f);
        Assert.Equal(3, counter.Count);
    }

    [Fact]
    public void Of_a_group_of_toggles_one_is_on_and_each_change_names_its_toggle()
    {
        Toggle[] toggles =
        [
            .. Enumerable
                .Range(0, 3)
                .Select(i => Add<Widget>($"{i}", i * 100f, 0f, 90, 40).SceneObject.AddComponent<Toggle>()),
        ];
        var changes = new List<string>();
        foreach (Toggle toggle in toggles)
        {
            toggle.Group = 1;
            toggle.Mark = World.Ui.AddChild(toggle.SceneObject, "Mark");
            toggle.Changed += changed => changes.Add($"{changed.SceneObject.Name} {changed.Value}");
        }
        toggles[0].Value = true;
        World.Step();

        Click(200f, 0f);
        Click(200f, 0f);

        Assert.Equal(["0 True", "0 False", "2 True"], changes);
        Assert.Equal([false, false, true], toggles.Select(toggle => toggle.Mark!.ActiveSelf));
    }

    [Theory]
    [InlineData(BarDirection.LeftToRight, 50f, 0f, 0.75f)]
    [InlineData(BarDirection.RightToLeft, 50f, 0f, 0.25f)]
    [InlineData(BarDirection.BottomToTop, 0f, -50f, 0.25f)]
    [InlineData(BarDirection.TopToBottom, 0f, -50f, 0.75f)]
    public void A_slider_takes_the_value_under_the_finger(BarDirection direction, float x, float y, float value)
    {
        Sprite fill = Add<Sprite>("Slider", 0f, 0f, 200, 200);
        Slider slider = fill.SceneObject.AddComponent<Slider>();
        slider.Direction = direction;
        slider.Foreground = fill;
        var changes = new List<float>();
        slider.Changed += bar => changes.Add(bar.Value);
        World.Step();

        Press(x, y);

        Assert.Equal(value, slider.Value, 0.001f);
        Assert.Equal(value, fill.FillAmount, 0.001f);
        Assert.Single(changes);
        slider.Steps = 3;
        Move(x + 1f, y + 1f);
        Move(x + 20f, y + 20f);
        Assert.Contains(slider.Value, new[] { 0f, 0.5f, 1f });
    }

    [Fact]
    public void Text_is_typed_edited_and_submitted_with_the_keyboard()
    {
        InputField field = AddField();
        var submitted = new List<string>();
        field.Submitted += done => submitted.Add(done.Text);
        Click(0f, 0f);
        Assert.True(field.IsFocused);
        Assert.True(World.Ui.IsTyping);

        World.Input.Type("Hëllo 世界😀");
        World.Step();
        Strike(Key.Backspace);
        Strike(Key.Backspace);
        Assert.Equal("Hëllo 世", field.Text);

        Strike(Key.Home);
        World.Input.Press(Key.LeftShift);
        World.Step();
        Strike(Key.Right);
        World.Input.Release(Key.LeftShift);
        World.Input.Type("J");
        World.Step();
        Assert.Equal("Jëllo 世", field.Text);

        Strike(Key.Enter);
        Assert.Equal(["Jëllo 世"], submitted);
        Assert.False(field.IsFocused);
    }

    [Fact]
    public void A_field_behind_an_area_that_lets_through_gets_the_keys()
    {
        InputField field = AddField();
        SceneObject cover = AddTouchable("Cover", 0f, 0f, 400, 100).SceneObject;
        cover.GetComponent<TouchArea>()!.Behind = field.SceneObject;
        EventListener.Of(cover).OnSelect = (_, isSelected) => field.SceneObject.SendMessage("OnSelect", isSelected);
        cover.GetComponent<EventRecorder>()!.Destroy();
        World.Step();
        Click(0f, 0f);
        World.Input.Type("hi");
        World.Step();
        Assert.Equal(("hi", true), (field.Text, World.Ui.IsTyping));
    }

    [Fact]
    public void A_texture_tells_the_shader_that_draws_it_and_copies_only_its_own()
    {
        TextureWidget widget = Add<TextureWidget>("Portrait", 0f, 0f, 100, 100);
        Assert.Same(World.Ui.WidgetShader, widget.Shader);
        widget.Shader = Shader.Missing;
        TextureWidget copy = widget.SceneObject.Copy().GetComponent<TextureWidget>()!;
        Assert.Same(Shader.Missing, copy.Shader);
        copy.Shader = null;
        Assert.Same(World.Ui.WidgetShader, copy.Shader);
        Assert.Equal(
            (true, false),
            (World.Graphics.HasShader(World.Ui.WidgetShader.Name), World.Graphics.HasShader("Nonsense"))
        );
        Assert.Empty(Logged);
    }

    [Fact]
    public void Escape_brings_the_old_text_back_and_the_frame_still_counts_as_typing()
    {
        InputField field = AddField();
        field.Text = "old";
        field.Focus();
        World.Input.Type("er");
        World.Step();
        Assert.Equal("older", field.Text);

        World.Input.Press(Key.Escape);
        World.Step();
        Assert.Equal((true, true), (World.Ui.IsTyping, World.Ui.TakesBackKey));
        Assert.Equal("old", field.Text);
        World.Step();
        Assert.False(World.Ui.IsTyping);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    public void The_caret_goes_with_the_focus(Key end)
    {
        AddField().Focus();
        World.Step();
        Box caret = World.Find("Caret")!.GetComponent<Box>()!;
        Assert.Equal(1f, caret.Color.a);
        Strike(end);
        Assert.Equal(0f, caret.Color.a);
    }

    [Fact]
    public void The_back_key_is_free_while_nothing_was_written()
    {
        InputField field = AddField();
        field.Text = "old";
        field.Focus();
        World.Input.Press(Key.Escape);
        World.Step();
        Assert.Equal((true, false), (World.Ui.IsTyping, World.Ui.TakesBackKey));
    }

    [Fact]
    public void A_text_too_long_for_its_field_shows_its_beginning_until_it_is_edited()
    {
        InputField field = AddField();
        string start = "😀" + new string('m', 20);
        field.Text = start + " and so on";
        Assert.Equal(field.Text, field.Label!.Text);

        // A touch puts the caret between the two letters that it is nearest to.
        Label letters = Add<Label>("Letters", 0f, 300f, 100, 20);
        letters.Text = "😀m";
        Click(field.Label.Transform.LocalPosition.x + letters.TextSize.x - 1f, 0f);
        World.Input.Type("X");
        World.Step();
        Assert.StartsWith("😀mXm", field.Text);
        Assert.Equal(field.Text, field.Label.Text);

        Strike(Key.End);
        Assert.EndsWith("so on", field.Label.Text);
        Assert.NotEqual(field.Text, field.Label.Text);
        Strike(Key.Escape);
        Assert.StartsWith(start, field.Label.Text);
    }

    [Fact]
    public void Text_is_copied_cut_and_pasted()
    {
        InputField field = AddField();
        field.Text = "ab";
        field.Focus();
        World.Input.Press(Key.LeftControl);
        World.Step();

        foreach (Key key in (Key[])[Key.A, Key.C, Key.V, Key.V, Key.A, Key.X])
            Strike(key);

        Assert.Equal("", field.Text);
        Assert.Equal("abab", World.Input.Clipboard.Text);
        field.IsPassword = true;
        field.Text = "secret";
        Strike(Key.A);
        Strike(Key.X);
        Assert.Equal("secret", field.Text);
        Assert.Equal("abab", World.Input.Clipboard.Text);
    }

    [Fact]
    public void Letters_and_keys_of_one_frame_count_in_their_order_and_with_their_own_modifiers()
    {
        InputField field = AddField();
        field.Focus();
        World.Input.Type("Olag");
        Tap(Key.Backspace);
        World.Input.Type("f");
        World.Step();
        Assert.Equal("Olaf", field.Text);

        // Of the letters on a French keyboard, A lies where Q does on an American one.
        World.Input.Press(Key.LeftControl);
        World.Input.Press(Key.Q, letter: Key.A);
        World.Input.Release(Key.Q);
        World.Input.Release(Key.LeftControl);
        World.Input.Type("Me");
        World.Input.Press(Key.LeftShift);
        Tap(Key.Left);
        World.Input.Release(Key.LeftShift);
        World.Input.Type("ia");
        Tap(Key.Enter);
        World.Input.Type("lost");
        World.Step();
        World.Step();
        Assert.Equal(("Mia", false), (field.Text, field.IsFocused));

        void Tap(Key key)
        {
            World.Input.Press(key);
            World.Input.Release(key);
        }
    }

    [Fact]
    public void Keys_of_one_frame_go_to_what_had_the_focus_when_each_was_pressed()
    {
        InputField name = AddField();
        InputField town = AddField();
        town.Transform.LocalPosition = new(0f, 100f, 0f);
        Button done = Add<Widget>("Done", 0f, 200f, 90, 40).SceneObject.AddComponent<Button>();
        var sent = new List<(string, string)>();
        done.Clicked += () => sent.Add((name.Text, town.Text));
        name.Text = "Olag";
        town.Text = "Rome";
        name.Focus();
        foreach (Key key in (Key[])[Key.Backspace, Key.Tab, Key.Tab, Key.Enter])
        {
            World.Input.Press(key);
            World.Input.Release(key);
        }
        for (int i = 0; i < 10; i++)
            World.Step();
        Assert.Equal([("Ola", "Rome")], sent);
    }

    [Fact]
    public void The_key_that_writes_a_special_letter_is_no_shortcut()
    {
        InputField field = AddField();
        field.Text = "w";
        field.Focus();
        foreach (Key key in (Key[])[Key.LeftControl, Key.RightAlt, Key.A]) // Alt Gr and A on Windows.
            World.Input.Press(key);
        World.Input.Type("ą");
        World.Step();
        Assert.Equal("wą", field.Text);
    }

    [Fact]
    public void A_long_text_is_pasted_soon()
    {
        InputField field = AddField();
        field.Focus();
        World.Input.Clipboard.Text = new('m', 200_000);
        World.Input.Press(Key.LeftControl);
        World.Input.Press(Key.V);
        Assert.InRange(WorkTime.Of(() => World.Step()), 0.0, 10.0);
        Assert.Equal(200_000, field.Text.Length);
    }

    [Theory]
    [InlineData(InputValidation.Integer, "-1a2-3.4", "-1234")]
    [InlineData(InputValidation.Decimal, "-1a2.3.4", "-12.34")]
    [InlineData(InputValidation.Alphanumeric, "a 1é世_", "a1")]
    [InlineData(InputValidation.Name, "a 1é世_!", "a1é世_")]
    [InlineData(InputValidation.None, "a\tb", "ab")]
    public void Only_allowed_letters_get_in(InputValidation validation, string typed, string text)
    {
        InputField field = AddField();
        field.Validation = validation;
        field.Focus();
        World.Input.Type(typed);
        World.Step();
        Assert.Equal(text, field.Text);

        field.CharacterLimit = text.Length;
        World.Input.Type("1");
        World.Step();
        Assert.Equal(text, field.Text);
    }

    [Fact]
    public void The_tab_key_goes_through_the_controls_and_enter_presses_one()
    {
        int clicks = 0;
        for (int i = 0; i < 3; i++)
        {
            Button button = Add<Widget>($"Button {i}", i * 100f, 0f, 90, 40).SceneObject.AddComponent<Button>();
            if (i == 2)
                button.Clicked += () => clicks++;
        }
        SceneObject frame = new("Frame");
        frame.AddComponent<Widget>();
        World.Ui.Cameras[0].SelectionMark = frame;
        World.Step();
        Strike(Key.Tab);
        Assert.Equal("Button 0", World.Ui.Selected!.Name);
        Assert.Equal(90, Root.FindChild("Frame(Clone)")!.GetComponent<Widget>()!.Width);
        Click(100f, 0f);
        Assert.Null(Root.FindChild("Frame(Clone)"));

        Strike(Key.Tab);
        Assert.Equal("Button 2", World.Ui.Selected!.Name);
        Strike(Key.Enter);
        Assert.Equal(1, clicks);
        Strike(Key.Tab);
        Assert.Equal("Button 0", World.Ui.Selected!.Name);
    }

    [Fact]
    public void Keys_reach_no_control_behind_a_window()
    {
        int clicks = 0;
        Button behind = Add<Widget>("Behind", 0f, 0f, 90, 40).SceneObject.AddComponent<Button>();
        behind.Clicked += () => clicks++;
        World.Step();
        Click(0f, 0f);
        Panel window = Add<Widget>("Window", 0f, 0f, 900, 700).SceneObject.AddComponent<Panel>();
        window.Depth = 1;
        window.SceneObject.AddComponent<TouchArea>();
        SceneObject button = World.Ui.AddChild(window.SceneObject, "Button");
        button.AddComponent<Widget>();
        button.AddComponent<Button>();
        World.Step();

        Strike(Key.Enter);
        Assert.Equal(1, clicks);
        for (int i = 0; i < 2; i++)
        {
            Strike(Key.Tab);
            Assert.Equal(button, World.Ui.Selected);
        }
    }

    [Fact]
    public void A_click_sounds_and_moves_what_it_is_told_to()
    {
        SceneObject button = Add<Widget>("Button", 0f, 0f, 90, 40).SceneObject;
        SceneObject window = Add<Widget>("Window", 0f, 200f, 90, 40).SceneObject;
        button.AddComponent<TouchArea>();
        button.AddComponent<WidgetSound>().Sound = "event:/ui/click";
        TweenTrigger trigger = button.AddComponent<TweenTrigger>();
        (trigger.Target, trigger.Direction) = (window, TweenDirection.Toggle);
        AlphaTween tween = window.AddComponent<AlphaTween>();
        (tween.Enabled, tween.From, tween.To, tween.Duration) = (false, 1f, 0f, 0.01f);
        var played = new List<(string, float)>();
        World.Ui.SoundPlayer = (path, volume, _) => played.Add((path, volume));
        World.Ui.SoundVolume = 0.5f;
        World.Step();

        Click(0f, 0f);
        World.Step();
        Assert.Equal([("event:/ui/click", 0.5f)], played);
        Assert.Equal(0f, window.GetComponent<Widget>()!.Alpha);

        Click(0f, 0f);
        World.Step();
        Assert.Equal(1f, window.GetComponent<Widget>()!.Alpha);
    }

    private InputField AddField()
    {
        Widget widget = Add<Widget>("Field", 0f, 0f, 300, 40);
        Label label = Add<Label>("Label", 0f, 0f, 280, 20, widget.SceneObject);
        label.Pivot = Pivot.Left;
        widget.SceneObject.SetActive(false);
        InputField field = widget.SceneObject.AddComponent<InputField>();
        field.Label = label;
        widget.SceneObject.SetActive(true); // Now it gets its caret.
        World.Step();
        return field;
    }
}

public sealed class Counter : Component
{
    public int Count { get; private set; }

    public void Add() => Count++;
}
