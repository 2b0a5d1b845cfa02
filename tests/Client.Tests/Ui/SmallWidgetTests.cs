/*
 * Tests small panel components one at a time: most tests build one object with AddItem, act on it
 * through input, time or direct calls, and read the result from its widgets or from a list of what
 * was heard. Some components report through static hooks, singletons or the Messenger instead of a
 * field of their own. Several tests take their hook or listener out again before the final checks,
 * so that a failing check does not leave it behind.
 */
using Engine;

/// <summary>Small helpers of panels, each on a screen of its own.</summary>
public class SmallWidgetTests : PanelTest
{
    /// <summary>
    /// The outer braces of the components object are already here, so callers pass only its inner
    /// pairs, without braces.
    /// </summary>
    private SceneObject AddItem(string components, string children = "") =>
        AddPanel("GUI", $$"""{ "name": "Item", "components": {{{components}}}, "children": [{{children}}] }""")
            .FindChild("Item")!;

    [Fact]
    public void A_drag_turns_things_in_ever_smaller_steps()
    {
        var turns = new List<Vector2>();
        UIRotator rotator = AddItem(""" "Widget": {}, "TouchArea": {}, "UIRotator": {} """).GetComponent<UIRotator>()!;
        rotator.onRotate = turns.Add;
        Press(0f, 0f);
        World.Input.MovePointer(1, new(650f, 360f));
        World.Step();
        World.Input.ReleasePointer(1);
        Wait(1f);
        // A drag of 10 gives 0.8 first, and each following turn is 0.8 times the one before.
        Assert.Equal("(0.80, 0.00) (0.64, 0.00)", $"{turns[0]} {turns[1]}");
        // The whole series adds up to 0.8 / (1 - 0.8) = 4. Nineteen plain steps would reach only
        // 3.94, so the last turn has to hand out all that is left.
        Assert.Equal(4f, turns.Sum(static turn => turn.x), 0.001f);
        Assert.Equal(19, turns.Count); // 10 * 0.8^18 is less than the smallest step.

        World.Input.PressPointer(1, new(640f, 360f));
        World.Step();
        World.Input.MovePointer(1, new(640f, 380f));
        World.Step();
        // Stop drops the rest of the movement, so this drag adds a single turn although another
        // step follows. Upward, 20 units give 0.4, a quarter of the sideways strength.
        rotator.Stop();
        World.Step();
        Assert.Equal(20, turns.Count);
        Assert.Equal("(0.00, 0.40)", $"{turns[^1]}");
    }

    [Fact]
    public void A_follower_goes_along_and_hides_with_its_target()
    {
        var target = new SceneObject("Target");
        target.Transform.Position = new(1f, 2f, 3f);
        var finger = new SceneObject("Finger").AddComponent<Follower>();
        // The offset is turned by the follower's own rotation: (1, 0, 0) turned by 90 degrees
        // becomes (0, 1, 0), which added to (1, 2, 3) gives (1, 3, 3).
        finger.Transform.Rotation = Quaternion.Euler(0f, 0f, 90f);
        finger.ResetTarget(target.Transform, new(1f, 0f, 0f));
        // No step has passed yet, so ResetTarget itself must place the follower.
        Assert.Equal("(1.00, 3.00, 3.00)", $"{finger.Transform.Position}");
        target.Transform.Position = Vector3.Zero;
        World.Step();
        Assert.Equal("(0.00, 1.00, 0.00)", $"{finger.Transform.Position}");
        target.SetActive(false);
        World.Step();
        // Without disableWithTarget a hidden target leaves the follower visible.
        Assert.True(finger.SceneObject.ActiveSelf);
        finger.disableWithTarget = true;
        World.Step();
        Assert.False(finger.SceneObject.ActiveSelf);
    }

    /// <summary>
    /// A text of 400 fits and stands still for 4 seconds. One of 450 is 50 too long, so it rolls
    /// from 25 to -25 and gets half a second more.
    /// </summary>
    [Theory]
    [InlineData(400, 0f, 4f)]
    [InlineData(450, -25f, 4.5f)]
    public void News_that_are_too_long_roll_by_once(int width, float end, float seconds)
    {
        SceneObject item = AddItem(
            """ "Sprite": { "width": 500 }, "RollingMessage": { "alphaSprite": ".", "text": "./Text", "bg": "." } """,
            """{ "name": "Text", "components": { "Label": {} } }"""
        );
        // Moves the item off the middle, so that a mix-up of local and screen positions would
        // show.
        item.Transform.LocalPosition = new(300f, 200f, 0f);
        Label text = item.FindChild("Text")!.GetComponent<Label>()!;
        text.SetSize(width, 30);
        int ends = 0;
        RollingMessage news = item.GetComponent<RollingMessage>()!;
        news.Play("A dragon has been seen", () => ends++);
        Assert.Equal(-end, text.Transform.LocalPosition.x, 0.01f);
        // Half a second before the end the text has arrived and the sprite is half faded, but the
        // callback has not run.
        Wait(seconds - 0.5f);
        Assert.Equal(end, text.Transform.LocalPosition.x, 2f);
        Assert.Equal(0.5f, item.GetComponent<Sprite>()!.Alpha, 0.1f);
        Assert.Equal(0, ends);
        Wait(0.7f);
        // A second finish, called by hand, must not run the callback again.
        news.OnFinished();
        Assert.Equal((1, RollingMessage.State.Finished), (ends, news.state));
        Assert.Equal(0f, item.GetComponent<Sprite>()!.Alpha);
    }

    /// <summary>
    /// Moments are written as "seconds:text", and "-" means that the item is hidden. With a delay
    /// of 0.5 and an interval of 0.1, H comes at 0.5 and the third letter at 0.7, so 0.75 shows
    /// "Hel"; the item hides between 2.4 and 2.6. In advanced mode the first letters come 0.3
    /// seconds apart and the last ones faster. An interval of 0 shows the whole text at once, and
    /// it is still there after 3 seconds.
    /// </summary>
    [Theory]
    [InlineData(""" "showInterval": 0.1, "delayTime": 0.5 """, "0.4: , 0.55:H, 0.75:Hel, 2.4:Hello, 2.6:-")]
    [InlineData(
        """ "useAdvancedMode": true, "advanedShowInfos": [{ "charIndexEnd": 2, "duration": 0.3 }] """,
        "0.1:H, 0.4:He, 0.85:Hel, 1:Hello"
    )]
    [InlineData(""" "showInterval": 0 """, "0.1:Hello, 3:Hello")]
    public void A_text_is_written_letter_by_letter(string data, string expected)
    {
        SceneObject item = AddItem($$""" "Label": { "text": "Hello" }, "ShowTextLiterally": {{{data}}} """);
        // The second life must start again from an empty label, so the full text has to survive
        // the first one.
        for (int life = 0; life < 2; life++)
        {
            float time = 0f;
            foreach (string moment in expected.Split(", "))
            {
                string[] parts = moment.Split(':');
                float next = float.Parse(parts[0]);
                // Waits only for the difference, because the moments are counted from the start of
                // the life.
                Wait(next - time);
                time = next;
                Assert.Equal(parts[1].Trim(), item.ActiveSelf ? item.GetComponent<Label>()!.Text : "-");
            }
            item.SetActive(false);
            item.SetActive(true);
        }
    }

    [Fact]
    public void A_slow_machine_writes_as_fast()
    {
        SceneObject item = AddItem(""" "Label": { "text": "Hello" }, "ShowTextLiterally": { "showInterval": 0.1 } """);
        // One frame of 0.25 seconds covers the letters due at 0, 0.1 and 0.2, so three must appear
        // at once.
        World.Step(0.25f);
        Assert.Equal("Hel", item.GetComponent<Label>()!.Text);
    }

    [Fact]
    public void A_text_is_written_in_the_language_of_the_moment()
    {
        World.Localization.Load("WELCOME = Hello"u8.ToArray());
        SceneObject item = AddItem(
            """ "Label": { "key": "WELCOME" }, "ShowTextLiterally": { "showInterval": 0.01 } """
        );
        // The language changes in the middle of writing; the rest must come from the new text and
        // not from the one read at the start.
        Wait(0.025f);
        World.Localization.Load("WELCOME = 你好"u8.ToArray());
        Wait(0.5f);
        Assert.Equal("你好", item.GetComponent<Label>()!.Text);
    }

    [Fact]
    public void A_picture_that_drifts_comes_back_from_the_other_side()
    {
        SceneObject item = AddItem(
            """ "TextureWidget": { "texture": "Clouds" }, "UIMoveTextureUV": { "moveTex": ".", "moveX": 0.1 } """
        );
        Wait(0.5f);
        TextureWidget picture = item.GetComponent<TextureWidget>()!;
        // 0.5 seconds at 0.1 per second make 0.05. Wrap has to be Repeat, or the picture would not
        // continue once the shift goes past its edge.
        Assert.Equal((0.05f, TextureWrap.Repeat), (MathF.Round(picture.UvRect.x, 2), picture.Texture!.Wrap));
    }

    [Fact]
    public void A_bar_keeps_its_length_however_many_tiles_it_has()
    {
        SceneObject item = AddItem(""" "Sprite": { "width": 200 }, "UISplitGrid": {} """);
        Sprite sprite = item.GetComponent<Sprite>()!;
        UISplitGrid grid = item.GetComponent<UISplitGrid>()!;
        foreach ((int max, int width) in ((int, int)[])[(250, 500), (40, 200)])
        {
            grid.OnMaxValueChanged(max);
            Assert.Equal(width, sprite.Width);
            // The width changes with the maximum and the scale makes up for it: 500 * 0.4 and 200
            // * 1 both show 200.
            Assert.Equal(200f, sprite.Width * sprite.Transform.LocalScale.x, 0.01f);
        }
        // A value of 0 must not end in a division by zero; the width stays at 200.
        grid.SetPerGridValue(0, 250);
        Assert.Equal(200, sprite.Width);
    }

    [Fact]
    public void A_link_tells_the_scripts_and_a_frame_grows_with_its_text()
    {
        HTMLManager links = new SceneObject("Managers").AddComponent<HTMLManager>();
        SceneObject item = AddItem(
            """ "Sprite": {}, "AutoSizeByHTML": { "html": "./Text" } """,
            """
            { "name": "Text", "components": { "RichText": { "html": "<a href='ore'>Iron</a>", "width": 300 } } },
            { "name": "Mark", "components": { "AutoPositionByHTML": { "html": "../Text", "anchorTarget": "../Place", "anchorX": "Right", "anchorY": "Bottom" } } },
            { "name": "Place", "position": [100, 50, 0] }
            """
        );
        // The sizes depend on the laid-out text, so a step comes before they are read.
        World.Step();
        RichText text = item.FindChild("Text")!.GetComponent<RichText>()!;
        Vector2 size = text.TextSize;
        // The frame is the text's size cut to whole units, plus 20 in both directions.
        Assert.Equal(
            (20 + (int)size.x, 20 + (int)size.y),
            (item.GetComponent<Sprite>()!.Width, item.GetComponent<Sprite>()!.Height)
        );
        Vector2 mark = item.FindChild("Mark")!.Transform.LocalPosition;
        // Right and Bottom put that corner of the text's area on Place, so Mark lies one text
        // width to the left of it and one text height above it.
        Assert.Equal($"{new Vector2(100f - size.x, 50f + size.y)}", $"{mark}");

        text.LinkReceiver = links.SceneObject;
        links.SetLinkListener(Get<Lua.FunctionHandle>("function(link) clicked = link end"));
        Vector2 place = text.Links[0].SceneObject.GetComponent<TouchArea>()!.Area.Center;
        Click(place.x, place.y);
        Assert.Equal("ore", Get<string>("clicked"));
        Assert.Contains("[UI] onLickClicked: ore", Messages);
    }

    [Fact]
    public void What_somebody_says_late_belongs_to_the_text_that_was_asked_for()
    {
        // Keeps the callbacks by id, so the test can answer in whatever order it likes.
        var answers = new Dictionary<string, Action<string>>();
        UIDataManager.getNPCText = (id, answer) => answers[id] = answer!;
        SceneObject item = AddItem(""" "Label": { "text": "..." }, "NPCTextLoader": { "textID": "smith" } """);
        Label label = item.GetComponent<Label>()!;
        // The placeholder is cleared while the answer is pending.
        Assert.Equal("", label.Text);
        item.GetComponent<NPCTextLoader>()!.textID = "baker";
        item.SetActive(false);
        // Being shown again asks for the new id. The answer for "smith" comes last and must be
        // ignored, since the loader now wants "baker".
        item.SetActive(true);
        answers["baker"]("Bread!");
        answers["smith"]("Swords!");
        UIDataManager.getNPCText = null;
        Assert.Equal("Bread!", label.Text);
    }

    [Fact]
    public void All_that_is_done_to_an_area_reaches_another_object()
    {
        AddPanel("Shop", """{ "name": "Buy", "components": { "Widget": {}, "Button": {} } }""");
        var heard = new List<string>();
        SceneObject buy = UIUtils.FindUIObject("Shop", "Buy")!;
        EventListener events = EventListener.Of(buy);
        events.OnPress = (_, isPressed) => heard.Add($"press {isPressed}");
        events.OnClick = _ => heard.Add("click");
        events.OnDrag = (_, way) => heard.Add($"drag {way.x}");
        events.OnDisable = _ => heard.Add("hidden");
        buy.AddComponent<TutorialEventTrigger>().AddTrigger(TutorialEventTrigger.Condition.OnEnable, "shown");
        Messenger.AddListener<string>(MessengerEvents.TUTORIAL_EVENT, heard.Add);

        SceneObject area = AddItem(
            """ "Widget": {}, "TouchArea": {}, "UIForwardAllEvents": { "targetRoot": "Shop", "targetName": "Buy" } """
        );
        // Moved away from the middle, where Buy is, so that a click on the area cannot hit Buy
        // directly.
        area.Transform.LocalPosition = new(300f, 0f, 0f);
        Click(300f, 0f);
        Press(300f, 0f);
        // The press was at 640 + 300 = 940, so this is a drag of 20.
        World.Input.MovePointer(1, new(960f, 360f));
        World.Step();
        // Hiding and showing the area is not passed on: neither "hidden" nor "shown" may be heard.
        area.SetActive(false);
        area.SetActive(true);
        // Delegates made from the same method and list are equal, so this removes the listener
        // added above.
        Messenger.RemoveListener<string>(MessengerEvents.TUTORIAL_EVENT, heard.Add);
        Assert.Equal(["press True", "press False", "click", "press True", "drag 20"], heard);
        Assert.Empty(Logged);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Gestures_on_the_scene_leave_panels_alone_if_they_are_told_to(bool isTold)
    {
        AddItem(""" "Widget": {}, "TouchArea": {}, "UICompatibility": {} """)
            .GetComponent<UICompatibility>()!
            .SetCompatibility(isTold);
        var eye = new SceneObject("Eye").AddComponent<Camera>();
        eye.Transform.Position = new(0f, 0f, -10f);
        GameMainCamera.Instance.SetGameMainCamera(eye);
        World.Input.MouseIsPointer = false;
        // The ground fills the view behind the area, so the press is over both.
        Add("Ground", """{ "components": { "BoxCollider": { "size": [99, 99, 1] }, "UIFingerControl": {} } }""");
        World.Step();
        Messenger.Broadcast(MessengerEvents.ON_ENABLE_FINGERCONTROL, true);
        Press(0f, 0f);
        World.Input.MovePointer(1, new(650f, 360f));
        World.Step();
        GameMainCamera.Instance.SetGameMainCamera(null);
        // The drag moves the camera unless the area was told to keep gestures away.
        Assert.Equal(isTold, eye.Transform.Position.x == 0f);
    }

    [Fact]
    public void A_click_on_a_sign_asks_the_scripts_for_its_rules_and_enter_hands_a_text_in()
    {
        var heard = new List<string>();
        LuaFunctionHelper.OpenRuleUI = heard.Add;
        SceneObject item = AddItem(
            """ "InputField": {}, "UIInputHelper": {}, "LoadRuleUIOnClick": { "ruleID": "Arena" } """
        );
        item.GetComponent<UIInputHelper>()!.onSubmit = () => heard.Add("name");
        World.Step();
        // Calls OnClick by its name, without a pointer.
        item.SendMessage("OnClick");
        item.GetComponent<InputField>()!.Submit();
        Assert.Equal(["Arena", "name"], heard);
    }

    [Fact]
    public void Areas_open_with_a_toggle_and_a_background_moves_less_than_the_list()
    {
        SceneObject item = AddItem(
            """ "Toggle": {}, "UIToggledCollider": { "activate": ["./A"], "deactivate": ["./B"] } """,
            """
            { "name": "A", "components": { "TouchArea": {} } }, { "name": "B", "components": { "TouchArea": {} } },
            { "name": "List", "components": { "Panel": { "clipping": "SoftClip" }, "ScrollView": {} } },
            { "name": "Hills", "position": [5, 7, 0], "components": { "UIFollowScrollView": { "scrollview": "../List", "strength": 0.5 } } }
            """
        );
        bool[] Open() =>
            [.. ((string[])["A", "B"]).Select(name => item.FindChild(name)!.GetComponent<TouchArea>()!.Enabled)];
        Toggle toggle = item.GetComponent<Toggle>()!;
        toggle.Value = true;
        Assert.Equal([true, false], Open());
        toggle.Value = false;
        Assert.Equal([false, true], Open());

        Transform list = item.FindChild("List")!.Transform;
        list.LocalPosition = new(0f, 40f, 0f);
        World.Step(); // The view may have pulled it back.
        // Uses the place where the list really is: at y = 40 the background would be at 7 + 40 / 2
        // = 27.
        Assert.Equal(7f + list.LocalPosition.y / 2f, item.FindChild("Hills")!.Transform.LocalPosition.y);
    }
}
