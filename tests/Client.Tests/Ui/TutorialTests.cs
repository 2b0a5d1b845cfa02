/*
 * Shows a tutorial mask over a small shop panel and checks what stays visible, which clicks get
 * through and when the clock stops. The constructor builds the shop with Buy and Sell, copies the
 * Tutorial template and collects clicks and tutorial events in heard. Show calls ShowMask with Buy
 * as the target, and Values reads the hole from the material of Block. Hole edges are fractions of
 * the screen, while positions are units from its middle.
 */
using Engine;

/// <summary>Lessons that darken the screen but for one button, 100 x 50 units in its middle.</summary>
public class TutorialTests : PanelTest
{
    private readonly List<string> heard = [];
    private readonly SceneObject button;
    private readonly UITutorial tutorial;
    private readonly TutorialMask mask;

    public TutorialTests()
    {
        SceneObject shop = AddPanel(
            "Shop",
            """
            { "name": "Buy", "components": { "Sprite": { "atlas": "Ui", "spriteName": "ButtonGold", "kind": "Sliced", "width": 100, "height": 50 }, "Button": {} } },
            { "name": "Sell", "position": [300, 0, 0], "components": { "Widget": {}, "Button": {} } }
            """
        );
        button = shop.FindChild("Buy")!;
        EventListener.Of(button).OnClick = _ => heard.Add("bought");
        EventListener.Of(shop.FindChild("Sell")!).OnClick = _ => heard.Add("sold");
        tutorial = World.Assets.Find<SceneObject>("Tutorial")!.Copy().GetComponent<UITutorial>()!;
        // Inactive children are included, since the mask may be hidden while no lesson runs.
        mask = tutorial.SceneObject.GetComponentInChildren<TutorialMask>(includeInactive: true)!;
        Messenger.AddListener<string>(MessengerEvents.TUTORIAL_EVENT, heard.Add);
    }

    public override void Dispose()
    {
        // The Messenger is used without an instance, so a listener left here would go on filling
        // the list of a finished test.
        Messenger.RemoveListener<string>(MessengerEvents.TUTORIAL_EVENT, heard.Add);
        base.Dispose();
    }

    private Material Hole => mask.SceneObject.FindChild("Block")!.GetComponent<Widget>()!.Material!;
    private SceneObject Finger => tutorial.SceneObject.FindChild("Frame/Finger")!;

    /// <summary>
    /// Rounded to four places, so that the expected strings do not hang on float noise.
    /// </summary>
    private string Values(params string[] names) =>
        string.Join(' ', names.Select(name => MathF.Round(Hole.GetFloat(name), 4)));

    private void Show(
        string eventID = "",
        string maskEventID = "",
        bool disableWithTarget = false,
        bool pause = false,
        bool fullScreenClick = false,
        int mt = 0
    ) =>
        tutorial.ShowMask(
            button.Transform,
            null,
            "Finger",
            "OnClick",
            eventID,
            maskEventID,
            disableWithTarget,
            pause,
            fullScreenClick,
            false,
            mt,
            null
        );

    [Fact]
    public void One_click_on_the_only_bright_button_is_heard_by_all()
    {
        Show(eventID: "b", maskEventID: "m", pause: true);
        Assert.Equal((0f, true), (World.Clock.TimeScale, Finger.ActiveInHierarchy));
        // 100 / 1280 = 0.0781, half to each side of 0.5; 50 / 720 = 0.0694 likewise.
        Assert.Equal("0.4609 0.5391 0.4653 0.5347", Values("_left", "_right", "_top", "_bottom"));
        // Sell lies under the dark part, so its click is swallowed.
        Click(300f, 0f);
        Assert.Empty(heard);
        Click(0f, 0f);
        // Sorted, because only who hears the click matters and not in which order.
        Assert.Equal(["b", "bought", "m"], heard.Order());

        tutorial.CloseMask();
        Assert.Equal((1f, false, false), (World.Clock.TimeScale, Finger.ActiveSelf, mask.SceneObject.ActiveSelf));
        heard.Clear();
        Click(0f, 0f);
        Click(300f, 0f);
        Assert.Equal(["bought", "sold"], heard);
    }

    [Fact]
    public void Closing_in_answer_to_the_click_keeps_it_from_nobody()
    {
        Show(maskEventID: "m");
        // Closes the mask while the click is still being handed round; the button must get it all
        // the same.
        void Close(string _) => tutorial.CloseMask();
        Messenger.AddListener<string>(MessengerEvents.TUTORIAL_EVENT, Close);
        Click(0f, 0f);
        Messenger.RemoveListener<string>(MessengerEvents.TUTORIAL_EVENT, Close);
        Assert.Equal(["bought", "m"], heard.Order());
    }

    [Fact]
    public void A_button_that_is_held_when_the_lesson_ends_is_let_go_as_ever()
    {
        Show(pause: true);
        Press(0f, 0f);
        tutorial.CloseMask();
        // With the button still held, the mask lets the clock run and stops darkening but stays
        // active as Closing. It would otherwise vanish before it can pass on the release, and the
        // button would stay pressed.
        Assert.Equal((1f, TutorialMask.Status.Closing), (World.Clock.TimeScale, mask.status));
        Assert.False(mask.SceneObject.FindChild("Block")!.ActiveSelf);
        Assert.True(button.GetComponent<Button>()!.IsPressed);
        World.Input.ReleasePointer(1);
        World.Step();
        Assert.False(mask.SceneObject.ActiveSelf);
        Assert.False(button.GetComponent<Button>()!.IsPressed);
        Assert.Equal(["bought"], heard);
    }

    /// <summary>
    /// A button of 100 gives 100 / 1280 = 0.078, yet the circle stops at 0.08. It shrinks from 0.19
    /// by 0.01 in the first frame. A button of 400 needs 0.3125, more than the usual start, so that
    /// circle has its final size from the beginning.
    /// </summary>
    [Theory]
    [InlineData(100, "0.19 0.18", 0.08f)]
    [InlineData(400, "0.3125 0.3125", 0.3125f)]
    public void A_circle_draws_together_around_its_target(int width, string first, float last)
    {
        button.GetComponent<Widget>()!.Width = width;
        // A rectangular hole comes first, so that its edges are there to be overwritten; in circle
        // mode both must fold to 0.5.
        Show();
        tutorial.CloseMask();
        Show(mt: 1);
        string begin = Values("_XOffset");
        World.Step();
        Assert.Equal(first, begin + " " + Values("_XOffset"));
        Wait(1f);
        Assert.Equal(last, Hole.GetFloat("_XOffset"), 0.0001f);
        Assert.Equal("0.5 0.5", Values("_left", "_right"));
    }

    [Fact]
    public void The_hole_fits_a_button_of_a_panel_with_other_units()
    {
        World.Screen.Resize(960, 720);
        button.GetComponentInParent<UiRoot>()!.ManualWidth = 960;
        World.Step();
        Show();
        World.Step();
        // The shop is now 960 units wide, so the button takes 100 / 960 = 0.104 of the screen.
        Assert.Equal("0.4479 0.5521 0.4653 0.5347", Values("_left", "_right", "_top", "_bottom"));
        // In the mask's own units, 1280 across the same screen, that is 100 * 1280 / 960 = 133.
        Assert.Equal(133, mask.SceneObject.FindChild("Trigger")!.GetComponent<Widget>()!.Width);
    }

    [Fact]
    public void Nobody_is_left_in_the_dark_when_the_target_has_gone()
    {
        Show(pause: true, disableWithTarget: true);
        button.SetActive(false);
        World.Step();
        Assert.Equal((1f, TutorialMask.Status.Closed), (World.Clock.TimeScale, mask.status));

        button.SetActive(true);
        Show(pause: true);
        button.SetActive(false);
        World.Step();
        Assert.Equal(0f, World.Clock.TimeScale); // This mask stays while its target is only hidden.
        button.Destroy();
        World.Step();
        Assert.Equal((1f, TutorialMask.Status.Closed), (World.Clock.TimeScale, mask.status));
        // The target is already destroyed, so the mask must refuse to open and log that once.
        Show();
        Assert.Equal(TutorialMask.Status.Closed, mask.status);
        Assert.Single(Logged);
    }

    [Fact]
    public void The_clock_runs_again_however_the_mask_lets_go_of_it()
    {
        Show(pause: true);
        // Showing again without a pause gives back the clock that the first call had stopped.
        Show(pause: false);
        Assert.Equal(1f, World.Clock.TimeScale);
        World.Clock.TimeScale = 0.5f; // Set by other code.
        // The mask holds no pause here, so closing must leave the other code's 0.5 alone.
        tutorial.CloseMask();
        Assert.Equal(0.5f, World.Clock.TimeScale);

        tutorial.SceneObject.SetActive(false);
        // An inactive tutorial could not close its mask by itself later, so it must not stop the
        // clock.
        Show(pause: true);
        Assert.Equal(0.5f, World.Clock.TimeScale);

        tutorial.SceneObject.SetActive(true);
        Show(pause: true);
        Assert.Equal(0f, World.Clock.TimeScale);
        tutorial.SceneObject.Destroy();
        World.Step();
        // The clock goes to 1, not to the 0.5 from before the pause.
        Assert.Equal(1f, World.Clock.TimeScale);
    }

    [Fact]
    public void A_wrong_condition_is_the_scripts_fault_and_darkens_nothing()
    {
        // Enum.Parse would accept a number like "5", so it tests more than a misspelt name would.
        // Pause is asked for as well, which shows that the check comes before the clock is
        // touched.
        Assert.Throws<ArgumentException>(() =>
            tutorial.ShowMask(button.Transform, null, "", "5", "b", "", false, true, false, false, 0, null)
        );
        Assert.Equal((1f, TutorialMask.Status.Closed), (World.Clock.TimeScale, mask.status));
    }

    [Fact]
    public void A_click_anywhere_goes_on_where_the_whole_screen_counts()
    {
        Show(maskEventID: "m", fullScreenClick: true);
        Click(-500f, 300f);
        Click(0f, 0f);
        // Both clicks count for the lesson, and the button under the second one hears nothing.
        Assert.Equal(["m", "m"], heard);
    }

    /// <summary>
    /// Above the hole: 25 for half the button, 10 for half the tip and a gap of 24 make 59. At x =
    /// 560 the tip is held at 640 - 50 - 50 = 540. At y = 320 there is no room above, as 379 is
    /// past the edge at 360, so the tip goes below, to 320 - 25 - 10 - 44 = 241.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, "0 59")]
    [InlineData(560f, 0f, "540 59")] // 50 and half the tip from the edge.
    [InlineData(0f, 320f, "0 241")]
    public void The_tip_stands_beside_the_hole_and_stays_on_the_screen(float x, float y, string expected)
    {
        Label tip = mask.SceneObject.FindChild("Tip")!.GetComponent<Label>()!;
        tip.Overflow = TextOverflow.ClampContent;
        tip.SetSize(100, 20);
        button.Transform.LocalPosition = new(x, y, 0f);
        Show();
        Vector3 place = tip.Transform.LocalPosition;
        Assert.Equal(expected, $"{MathF.Round(place.x)} {MathF.Round(place.y)}");
    }

    /// <summary>
    /// The amount is the item's row divided by the last row: 7 items in 3 columns make 3 rows, so
    /// item 3 in row 1 gives 1 / 2. With 0 columns all are in one row, and item 4 of 8 gives 4 / 7
    /// = 0.571. A single item gives 0 instead of 0 / 0.
    /// </summary>
    [Theory]
    [InlineData(3, 7, 3, "0 0.5")]
    [InlineData(6, 7, 3, "0 1")]
    [InlineData(4, 8, 0, "0.571 0")]
    [InlineData(2, 5, 1, "0 0.5")]
    [InlineData(0, 1, 2, "0 0")]
    public void A_list_scrolls_to_the_item_that_is_told_of(int item, int count, int columns, string expected)
    {
        string items = string.Join(
            ',',
            Enumerable
                .Range(0, count)
                .Select(static i =>
                    $$"""{ "name": "{{i}}", "components": { "Widget": { "width": 400, "height": 400 } } }"""
                )
        );
        SceneObject list = AddPanel(
            "Bag",
            $$"""
            {
              "name": "View", "components": { "Panel": { "clipping": "SoftClip" }, "ScrollView": { "movement": "Unrestricted" } },
              "children": [{ "name": "Items", "components": { "Table": { "columns": {{columns}} } }, "children": [{{items}}] }]
            }
            """
        );
        World.Step();
        tutorial.FocusItemOfScrollView("Bag", $"View/Items/{item}");
        Vector2 place = list.GetComponentInChildren<ScrollView>()!.DragAmount;
        Assert.Equal(expected, $"{MathF.Round(place.x, 3)} {MathF.Round(place.y, 3)}");
    }

    private sealed class Figure : FightableCharacter
    {
        /// <summary>
        /// Lets a test change the state from outside by passing on a state that bears the given
        /// name.
        /// </summary>
        public void Enter(string state) => OnStateChanged(new IdleStateEx { name = state }, null);
    }

    [Fact]
    public void A_figure_is_heard_once_and_in_one_life()
    {
        QuietRoom room = QuietRoom.Make();
        var pool = new SceneObject("Pool").AddComponent<SpawnPool>();
        var template = new SceneObject("Troll");
        template.AddComponent<Figure>();
        SceneObject troll = pool.Spawn(template, Vector3.Zero, Quaternion.Identity)!;
        Figure figure = troll.GetComponent<Figure>()!;
        room.AddCharacter(figure);
        // Either state of the list will do, but the first that comes uses the listener up: Jump is
        // heard and Run is not.
        tutorial.ListenCharacterStateEventOnce(troll.Name, "Run;Jump", "moved");
        tutorial.ListenCharacterStateEventOnce(troll.Name, "Attack", "fought");
        foreach (string state in (string[])["Idle", "Jump", "Run"])
            figure.Enter(state);
        Assert.Equal(["moved"], heard);

        pool.Despawn(troll);
        // The pool hands out the same object again, so a listener left from its earlier life would
        // still hear "Attack".
        Assert.Same(troll, pool.Spawn(template, Vector3.Zero, Quaternion.Identity));
        figure.Enter("Attack");
        Assert.Equal(["moved"], heard);
        Assert.Empty(Logged);
        tutorial.ListenCharacterStateEventOnce("Nobody", "Run", "ran");
        Assert.Equal("Cannot find fightable character : Nobody", Assert.Single(Messages));
    }

    [Fact]
    public void Effects_that_come_late_leave_one_at_most()
    {
        SceneObject template = Template.Read(World, "{}", "Spark");
        var loading = new List<Action<SceneObject?>>();
        // Keeps the callbacks, so that the effects arrive when the test decides.
        FXManager.Instance.LoadEffect = (_, loaded) => loading.Add(loaded);
        int Count() => World.FindAll<Transform>().Count(static part => part.SceneObject.Name.StartsWith("Spark"));
        tutorial.PlayUIFX("Spark", "Buy");
        tutorial.PlayUIFX("Spark", "Buy");
        // Both loads finish after both calls, and still only one effect may remain.
        loading.ForEach(loaded => loaded(template));
        World.Step();
        Assert.Equal(1, Count());
        tutorial.PlayUIFX("Spark", "Buy");
        // Stopped before its load has finished: the late arrival must be dropped, and the effect
        // already shown goes too.
        tutorial.StopUIFX("Spark", "Buy");
        loading[^1](template);
        World.Step();
        Assert.Equal(0, Count());
    }
}
