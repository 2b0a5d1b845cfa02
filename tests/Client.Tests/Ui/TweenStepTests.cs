/*
 * Builds tweens from JSON in a simulated world and checks the positions, sizes, alphas, events and
 * touch mask they leave behind. A test adds a panel with one item, lets time pass with Wait or
 * World.Step, and compares values. Hiding and showing the item makes a new appearance, which has
 * to start the tween afresh. An event mask of -1 has every bit set and lets touches through, while
 * 0 blocks them.
 */
using Engine;
using Korvane;

/// <summary>Animations that play when an object appears.</summary>
public class TweenStepTests : PanelTest
{
    /// <summary>
    /// Holds the event mask once per change, so that the expected list doesn't depend on how many
    /// frames a step lasts.
    /// </summary>
    private readonly List<int> masks = [];

    /// <summary>
    /// The argument is a bare list of JSON members without outer braces, because it is put behind
    /// the Widget that each item gets.
    /// </summary>
    private SceneObject AddItem(string components) =>
        AddPanel("GUI", $$"""{ "name": "Item", "components": { "Widget": {}, {{components}} } }""").FindChild("Item")!;

    private int Mask => World.Ui.Cameras[0].EventMask;

    private void StepAndNoteMask()
    {
        World.Step();
        // An empty list takes the first mask as it is; the count is tested first because masks[^1]
        // would throw then.
        if (masks.Count == 0 || masks[^1] != Mask)
            masks.Add(Mask);
    }

    [Fact]
    public void What_travels_by_an_offset_ends_at_its_place_however_often_it_appears()
    {
        // A relative x of 100 means that the item starts 100 to the left of its place and travels
        // to it, here from -100 to 0.
        SceneObject item = AddItem(
            """ "UITweenerEx": { "position": { "enable": true, "relative": true, "x": "100", "duration": 0.5 } } """
        );
        for (int round = 0; round < 3; round++)
        {
            // No time passes between the appearance and this check, so the start has to be set at
            // once. Three rounds would show an end that drifts with each appearance.
            Assert.Equal(-100f, item.Transform.LocalPosition.x, 0.01f);
            Wait(0.7f);
            Assert.Equal(0f, item.Transform.LocalPosition.x, 0.01f);
            item.SetActive(false);
            item.SetActive(true);
        }
        // A position that is set while the object is hidden is replaced by the start of the movement.
        item.SetActive(false);
        // The 30 must leave no trace: the movement still ends at 0, not at 30.
        item.Transform.LocalPosition = new(30f, 0f, 0f);
        item.SetActive(true);
        Wait(0.7f);
        Assert.Equal(0f, item.Transform.LocalPosition.x, 0.01f);
    }

    [Fact]
    public void What_fades_in_is_invisible_from_its_first_frame()
    {
        SceneObject item = AddItem(
            """ "UITweenerEx": { "alpha": { "enable": true, "from": 0, "to": 1, "duration": 0.5 } } """
        );
        for (int round = 0; round < 2; round++)
        {
            // Read before any step, so a single frame at full alpha would fail. In the second
            // round the alpha comes from 1, where the first one left it.
            Assert.Equal(0f, item.GetComponent<Widget>()!.Alpha);
            Wait(0.7f);
            Assert.Equal(1f, item.GetComponent<Widget>()!.Alpha);
            item.SetActive(false);
            item.SetActive(true);
        }
    }

    /// <summary>
    /// Two steps of 0.5 seconds and then an event without a delay, so the whole takes about one
    /// second. The collider option is what makes these tests see a mask of 0.
    /// </summary>
    private const string ThreeSteps = """
        "UITweenerSequence": {
          "disableCollidersInTweening": true,
          "tweens": [
            { "position": { "enable": true, "x": "10", "duration": 0.5 } },
            { "size": { "enable": true, "w": "300", "h": "40", "duration": 0.5 } },
            { "eventAction": { "enable": true, "eventName": "Done" } }
          ]
        }
        """;

    [Fact]
    public void Steps_follow_each_other_and_touches_wait_for_the_last()
    {
        int told = 0;
        Messenger.AddListener("Done", () => told++);
        // Noted before the item exists, so the list begins with the open mask.
        masks.Add(Mask);
        SceneObject item = AddItem(ThreeSteps);
        for (int frame = 0; frame < 90; frame++)
            StepAndNoteMask();
        // One block and one release. If touches came back between two steps, the list would be
        // [-1, 0, -1, 0, -1].
        Assert.Equal([-1, 0, -1], masks);
        Assert.Equal(
            (10f, 300, 40),
            (item.Transform.LocalPosition.x, item.GetComponent<Widget>()!.Width, item.GetComponent<Widget>()!.Height)
        );
        Assert.Equal(1, told);
    }

    [Theory]
    [InlineData("hide")]
    [InlineData("destroy")]
    [InlineData("pause")]
    public void Touches_never_stay_blocked(string end)
    {
        SceneObject item = AddItem(ThreeSteps);
        // After 0.2 seconds the first step of 0.5 is still under way, so touches are blocked when
        // the end comes.
        Wait(0.2f);
        Assert.Equal(0, Mask);
        // From here on two parties block touches. The mask must stay 0 when the sequence lets go
        // and become -1 only when this second block is lifted; a block left over from the sequence
        // would keep it at 0.
        GameManager.Instance!.EnableUIEvent(false); // Loading blocks them as well, and for longer.
        if (end == "hide")
            item.SetActive(false);
        else if (end == "destroy")
            item.Destroy();
        else
            World.Clock.TimeScale = 0f;
        World.Step();
        Assert.Equal(0, Mask);
        GameManager.Instance.EnableUIEvent(true);
        Assert.Equal(-1, Mask);
    }

    [Fact]
    public void Touches_come_back_even_if_the_event_is_heard_by_a_script_that_fails()
    {
        Run("MessengerLuaHelper.AddListener('Done', 0, function() error('broken script') end)");
        AddItem(ThreeSteps);
        Wait(1.5f);
        Assert.Equal(-1, Mask);
        // Shows that the script really ran and failed; otherwise the open mask above would prove
        // nothing.
        Assert.Contains(Messages, static text => text.Contains("broken script"));
    }

    /// <summary>The movement begins to the left of each life's place, with its panel's object or a part of it.</summary>
    [Theory]
    [InlineData("UITweenerEx", "", "")]
    [InlineData("UITweenerSequence", "\"tweens\": [{", "}]")]
    public void A_pooled_object_travels_to_the_place_of_its_present_life(string type, string before, string after)
    {
        // The same tween goes into the template and its child, so both move at once. For the
        // sequence, the two extra strings wrap the position into a list with one step.
        string tween = $$"""
            "components": { "{{type}}": { {{before}} "position": { "enable": true, "relative": true, "x": "100", "duration": 0.5 } {{after}} } }
            """;
        var pool = new SceneObject("TipPool").AddComponent<SpawnPool>();
        SceneObject template = Template.Read(
            World,
            $$"""{ {{tween}}, "children": [{ "name": "Part", {{tween}} }] }""",
            "Tip"
        );
        // The lives are placed at x = 0, 30 and 60. The second one has to go from -70 to 30; with
        // the place of the first life remembered it would end at 0. The child's position is local,
        // so it goes from -100 to 0 in each life.
        for (int life = 0; life < 3; life++)
        {
            SceneObject tip = pool.Spawn(template, new(life * 30f, 0f, 0f), Quaternion.Identity)!;
            Assert.Equal((life * 30f - 100f, -100f), Places());
            Wait(0.7f);
            Assert.Equal((life * 30f, 0f), Places());
            pool.Despawn(tip);

            (float Whole, float Part) Places() =>
                (
                    MathF.Round(tip.Transform.LocalPosition.x, 2),
                    MathF.Round(tip.FindChild("Part")!.Transform.LocalPosition.x, 2)
                );
        }
    }

    [Fact]
    public void What_hides_its_own_object_still_sends_its_event_once()
    {
        int told = 0;
        Messenger.AddListener("Gone", () => told++);
        SceneObject item = AddItem(
            """
            "UITweenerEx": {
              "disableCollidersInTweening": true,
              "position": { "enable": true, "x": "50", "duration": 1 },
              "closeAction": { "enable": true },
              "eventAction": { "enable": true, "eventName": "Gone" }
            }
            """
        );
        // Far less than the movement's one second, so the result comes from the closing and not
        // from a tween that ran out.
        Wait(0.2f);
        Assert.Equal((false, 1, -1, 0f), (item.ActiveSelf, told, Mask, item.Transform.LocalPosition.x));
        // A tween left enabled on the hidden object could go on when it is shown again.
        Assert.DoesNotContain(item.GetComponents<Tweener>(), static tween => tween.Enabled);
    }

    [Fact]
    public void A_late_end_of_an_earlier_appearance_does_not_end_a_step()
    {
        SceneObject item = AddItem(
            """
            "UITweenerSequence": { "tweens": [
              { "eventAction": { "enable": true, "eventName": "Late", "delay": 0.5 } },
              { "position": { "enable": true, "x": "50", "duration": 0.1 } }
            ] }
            """
        );
        Wait(0.3f);
        item.SetActive(false);
        item.SetActive(true);
        // Counted from the start, the first timer ends at 0.5 and the second, begun at 0.3, at
        // 0.8. Now it is 0.7, so a move would come from the old timer. At 1.1 the second timer and
        // the movement of 0.1 are both over.
        Wait(0.4f); // The first timer has run out, the second one hasn't.
        Assert.Equal(0f, item.Transform.LocalPosition.x);
        Wait(0.4f);
        Assert.Equal(50f, item.Transform.LocalPosition.x);
    }

    [Fact]
    public void A_step_whose_object_is_missing_is_skipped_with_a_word_in_the_log()
    {
        // AddItem would add a Widget, and this item must have none. The size step without a widget
        // and the empty step both have to let the sequence reach x = 7.
        SceneObject item = AddPanel(
                "GUI",
                """
                { "name": "Item", "components": { "UITweenerSequence": { "tweens": [
                  { "size": { "enable": true, "w": "5" } }, {}, { "position": { "enable": true, "x": "7" } }
                ] } } }
                """
            )
            .FindChild("Item")!;
        Wait(0.3f);
        Assert.Equal(7f, item.Transform.LocalPosition.x);
        Assert.Contains(Messages, static text => text.Contains("GUI/Item has no widget"));
    }

    [Fact]
    public void A_tween_that_went_on_for_ever_serves_a_step_that_ends()
    {
        // The item already has a looping PositionTween. If the step kept that style it would never
        // end, and the mask would stay 0.
        SceneObject item = AddItem(
            """
            "PositionTween": { "enabled": false, "style": "Loop" },
            "UITweenerEx": {
              "disableCollidersInTweening": true,
              "position": { "enable": true, "x": "50", "duration": 0.1 },
              "widgetSize": { "enable": true, "w": "wide", "duration": 0.1 }
            }
            """
        );
        // Kept for comparison, because a width that can't be read as a number must leave the
        // widget as it is.
        int width = item.GetComponent<Widget>()!.Width;
        Wait(0.3f);
        Assert.Equal((50f, width, -1), (item.Transform.LocalPosition.x, item.GetComponent<Widget>()!.Width, Mask));
        Assert.Contains(Messages, static text => text.Contains("\"wide\" is no number"));
    }
}
