/*
 * Builds small panels with tweens, lets time pass with Wait or World.Step, and reads positions,
 * visible marks or bar values at chosen moments. The waits are longer than the tweens where an end
 * state is checked, and shorter where a state in between matters.
 */
using Engine;

/// <summary>Pages, parts that fold away, and bars that show what was lost.</summary>
public class SlideTests : PanelTest
{
    /// <summary>
    /// A play moves on by the width of the current page: 100, then 100 + 150 = 250. From the last
    /// page a looping row returns to 0, while the other stays at -250. Both report an end there,
    /// marked with "!".
    /// </summary>
    [Theory]
    [InlineData("true", "-100 -250 0! -100 -250 0!")]
    [InlineData("false", "-100 -250 -250! -250! -250!")]
    public void Each_play_turns_a_page(string loops, string expected)
    {
        SceneObject pages = AddPanel(
                "GUI",
                $$"""
                { "name": "Pages", "components": { "Table": {}, "PositionTween": { "enabled": false, "duration": 0.1 }, "UIAnimatedSlides": { "loop": {{loops}} } },
                  "children": [
                    { "name": "A", "components": { "Widget": { "width": 100 } } },
                    { "name": "B", "components": { "Widget": { "width": 150 } } },
                    { "name": "C", "components": { "Widget": { "width": 70 } } }
                  ] }
                """
            )
            .FindChild("Pages")!;
        int ends = 0;
        pages.GetComponent<UIAnimatedSlides>()!.onFinished = _ => ends++;
        // Gives the Table time to lay out the pages before the first play.
        Wait(0.1f);
        var seen = new List<string>();
        foreach (string _ in expected.Split(' '))
        {
            // Comparing the count before and after ties an end to the play that caused it.
            int before = ends;
            pages.GetComponent<PositionTween>()!.PlayForward();
            Wait(0.3f);
            seen.Add($"{pages.Transform.LocalPosition.x:0}{(ends > before ? "!" : "")}");
        }
        Assert.Equal(expected, string.Join(' ', seen));
    }

    [Fact]
    public void A_part_that_closes_shows_it_at_the_end()
    {
        SceneObject panel = AddPanel(
            "GUI",
            """
            { "name": "Header", "components": { "Widget": {}, "TouchArea": {}, "TweenTrigger": { "target": "../Part", "direction": "Toggle" }, "UIAccordion": { "collapse": "./Closed", "expand": "./Open", "panel": "../Part" } },
              "children": [{ "name": "Closed" }, { "name": "Open" }] },
            { "name": "Part", "position": [300, 0, 0], "components": { "Widget": {}, "HeightTween": { "enabled": false, "from": 2, "to": 100, "duration": 0.3 } } }
            """
        );
        // Both marks are checked, so showing the two together does not count as open.
        bool IsOpen() => panel.FindChild("Header/Open")!.ActiveSelf && !panel.FindChild("Header/Closed")!.ActiveSelf;
        World.Step();
        Assert.False(IsOpen());
        Click(0f, 0f);
        Assert.True(IsOpen());
        Wait(0.5f);
        Click(0f, 0f);
        // Just after the second click the part is still folding for 0.3 seconds, so the open mark
        // must stay until that is over.
        Assert.True(IsOpen());
        Wait(0.5f);
        Assert.False(IsOpen());
    }

    [Fact]
    public void A_bar_shows_for_a_moment_what_was_lost()
    {
        SceneObject bar = AddPanel(
                "GUI",
                """
                { "name": "Bar", "components": { "Widget": {}, "ProgressBar": { "value": 1 }, "UIAnimatedSlider": { "shandow": "./Shadow" } },
                  "children": [{ "name": "Shadow", "components": { "Widget": {}, "ProgressBar": { "value": 1 } } }] }
                """
            )
            .FindChild("Bar")!;
        bar.GetComponent<UIAnimatedSlider>()!.value = 0.5f;
        // The shadow starts at 1 and needs some frames to sink to the new value; only where it
        // settles is checked.
        for (int frame = 0; frame < 50; frame++)
            World.Step();
        Assert.Equal(0.5f, bar.FindChild("Shadow")!.GetComponent<ProgressBar>()!.Value, 0.001f);
    }

    [Fact]
    public void A_part_that_appears_moves_the_way_it_is_told_to()
    {
        SceneObject item = AddPanel(
                "GUI",
                """
                { "name": "Item", "components": {
                  "PositionTween": { "enabled": false, "to": [100, 0, 0], "duration": 0.4 }, "UIPlayTweenEx": { "direction": "Reverse" }
                } }
                """
            )
            .FindChild("Item")!;
        UIPlayTweenEx player = item.GetComponent<UIPlayTweenEx>()!;
        // Hiding and showing the item starts the tween again from the opposite end. For end 0 the
        // item stands at 100 at once, near 50 after 0.2 of 0.4 seconds, and at 0 after 0.5. Going
        // there and back shows that a changed direction counts the next time.
        foreach (int end in (int[])[0, 100, 0])
        {
            player.direction = end == 0 ? UIPlayTweenEx.Direction.Reverse : UIPlayTweenEx.Direction.Forward;
            item.SetActive(false);
            item.SetActive(true);
            Assert.Equal(100f - end, item.Transform.LocalPosition.x);
            Wait(0.2f);
            Assert.InRange(item.Transform.LocalPosition.x, 30f, 70f);
            Wait(0.3f);
            Assert.Equal(end, item.Transform.LocalPosition.x);
        }
    }
}
