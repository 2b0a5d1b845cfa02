/*
 * Checks that values set on a component before its panel is first shown survive the activation.
 * Each test calls Show, which builds an inactive panel with one Item, applies the change,
 * activates the panel, steps once and requires an empty log. The test then reads the result from
 * the returned item. A component that overwrote its state with template values on first activation
 * would fail here.
 */
using Engine;

/// <summary>What scripts set on a part of a panel that hasn't been shown yet.</summary>
public class FirstShowTests : PanelTest
{
    /// <summary>Changes a part of a hidden panel, and shows the panel then.</summary>
    private SceneObject Show<T>(string components, string children, Action<T> change)
        where T : Component
    {
        // "active": false at the root keeps the whole panel hidden while `change` runs, which is
        // the situation under test.
        SceneObject panel = Add(
            "GUI",
            $$"""
            { "layer": "UI", "active": false, "components": { "UiRoot": {}, "Panel": {} },
              "children": [{ "name": "Item", "components": {{{components}}}, "children": [{{children}}] }] }
            """
        );
        SceneObject item = panel.FindChild("Item")!;
        change(item.GetComponent<T>()!);
        panel.SetActive(true);
        World.Step();
        Assert.Empty(Logged);
        return item;
    }

    [Fact]
    public void A_bar_keeps_its_value()
    {
        SceneObject bar = Show<UIAnimatedSlider>(
            """ "Widget": {}, "ProgressBar": {}, "UIAnimatedSlider": {} """,
            "",
            static bar => bar.value = 0.4f
        );
        Assert.Equal(0.4f, bar.GetComponent<ProgressBar>()!.Value);
    }

    [Fact]
    public void The_tiles_of_a_bar_keep_their_number()
    {
        SceneObject bar = Show<UISplitGrid>(
            """ "Sprite": { "width": 200 }, "UISplitGrid": {} """,
            "",
            static grid => grid.SetPerGridValue(50, 250)
        );
        // 250 at 50 per tile makes 5 tiles, and 5 times the sprite's width of 200 is 1000.
        Assert.Equal(1000, bar.GetComponent<Sprite>()!.Width);
        // The tile value of 50 and the base width must both be remembered: 500 / 50 = 10 tiles, so
        // 2000 and not a multiple of the widened 1000.
        bar.GetComponent<UISplitGrid>()!.OnMaxValueChanged(500);
        Assert.Equal(2000, bar.GetComponent<Sprite>()!.Width);
    }

    [Fact]
    public void News_are_read()
    {
        // The references "./Text" and "." are paths from the item, so Play must work through them
        // while the panel is still hidden.
        SceneObject news = Show<RollingMessage>(
            """ "Sprite": { "width": 500 }, "RollingMessage": { "text": "./Text", "bg": "." } """,
            """{ "name": "Text", "components": { "Label": {} } }""",
            static news => news.Play("A dragon has been seen", null)
        );
        Assert.Equal("A dragon has been seen", news.GetComponentInChildren<Label>()!.Text);
    }

    [Fact]
    public void A_frame_fits_a_text_that_was_laid_out_before()
    {
        SceneObject frame = Show<AutoSizeByHTML>(
            """ "Sprite": {}, "AutoSizeByHTML": { "html": "./Text" } """,
            """{ "name": "Text", "components": { "RichText": { "width": 300 } } }""",
            static frame =>
            {
                frame.html!.Html = "One<br>two<br><a href='ore'>three</a>";
                // Lays the text out while hidden, so the frame can't count on a layout happening
                // after it is shown.
                frame.html.UpdateLayout();
            }
        );
        RichText text = frame.GetComponentInChildren<RichText>()!;
        // The frame is 20 units higher than the text it holds.
        Assert.Equal(20 + (int)text.TextSize.y, frame.GetComponent<Sprite>()!.Height);
        text.Html = "<a href='ore'>Iron</a>";
        World.Step();
        // The link made for the old text must not linger: one link remains, and its object is
        // active.
        Assert.True(Assert.Single(text.Links).SceneObject.ActiveSelf);
    }

    [Fact]
    public void Areas_open_as_the_toggle_was_left()
    {
        // The template says true and the change says false, so an area that follows the template's
        // value would stay enabled.
        SceneObject item = Show<Toggle>(
            """ "Toggle": { "value": true }, "UIToggledCollider": { "activate": ["./A"] } """,
            """{ "name": "A", "components": { "TouchArea": {} } }""",
            static toggle => toggle.Value = false
        );
        Assert.False(item.FindChild("A")!.GetComponent<TouchArea>()!.Enabled);
    }

    [Fact]
    public void A_lesson_replaces_the_events_of_the_panel()
    {
        var heard = new List<string>();
        // Messenger is static, so the listener has to be removed again after the click.
        Messenger.AddListener<string>(MessengerEvents.TUTORIAL_EVENT, heard.Add);
        // Three events to begin with: "own" names no condition, the other two react to press and
        // release.
        SceneObject item = Show<TutorialEventTrigger>(
            """
            "Widget": {}, "TouchArea": {},
            "TutorialEventTrigger": { "triggers": [{ "eventID": "own" }, { "eventID": "pressed", "condition": "OnPress" }, { "eventID": "left", "condition": "OnRelease" }] }
            """,
            "",
            static events =>
            {
                // The new OnClick event takes the place of "own", and removing OnPress silences
                // "pressed", while "left" stays.
                events.AddTrigger(TutorialEventTrigger.Condition.OnClick, "lesson");
                events.RemoveTrigger(TutorialEventTrigger.Condition.OnPress);
            }
        );
        Click(0f, 0f);
        Messenger.RemoveListener<string>(MessengerEvents.TUTORIAL_EVENT, heard.Add);
        // The order matters too: the release is reported before the click.
        Assert.Equal(["left", "lesson"], heard);
    }

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        const string Other = """{ "name": "Other", "components": { "Toggle": { "group": 1 } } }""";
        // Both toggles are in group 1 and the item begins as the one that is on, so turning on
        // Other must turn the item off.
        SceneObject item = Show<Toggle>(
            """ "Toggle": { "group": 1, "value": true } """,
            Other,
            static toggle => toggle.SceneObject.FindChild("Other")!.GetComponent<Toggle>()!.Value = true
        );
        // The item's own toggle comes first in the list, then that of its child.
        Assert.Equal([false, true], item.GetComponentsInChildren<Toggle>().Select(static toggle => toggle.Value));
    }

    [Fact]
    public void A_list_shows_the_part_that_was_asked_for()
    {
        // The content is 1000 high in a view of 200, so there is something to scroll, and an
        // amount of 1 asks for the far end.
        SceneObject list = Show<ScrollView>(
            """ "Panel": { "clipping": "SoftClip", "clipRegion": [0, 0, 200, 200] }, "ScrollView": {} """,
            """{ "name": "Long", "components": { "Widget": { "width": 100, "height": 1000 } } }""",
            static view => view.SetDragAmount(0f, 1f)
        );
        Assert.Equal(1f, list.GetComponent<ScrollView>()!.DragAmount.y, 3);
    }
}
