/*
 * Covers the lookup of panels by name and path, size texts, effects over widgets, reused list
 * rows, panels loaded on demand and characters shown in menus. Most tests place small panels with
 * AddPanel and compare full paths or the messages logged on a miss. Lookups search the scene
 * unless scripts supply GetLoadedUIObjects, in which case only the panels in that list count.
 */
using Engine;

/// <summary>Helper functions for scripts and panels.</summary>
public class PanelHelperTests : PanelTest
{
    private const string Shop = """{ "name": "Frame", "children": [{ "name": "Buy" }] }""";

    private static string? Tell(SceneObject? found) => found == null ? null : UIUtils.GetFullPath(found);

    [Fact]
    public void A_panel_is_found_by_its_name_and_what_is_in_it_by_its_path()
    {
        // The hidden Bag has the same Frame/Buy inside, so the search without a panel name below
        // must pass over it and find the one in the shop.
        AddPanel("Bag", Shop).SetActive(false);
        AddPanel("Shop(Clone)", Shop);
        // "Shop" also matches an object named "Shop(Clone)".
        Assert.Equal("Shop(Clone)", Tell(UIUtils.FindRootUI("Shop")));
        Assert.Equal("Shop(Clone)/Frame/Buy", Tell(UIUtils.FindUIObject("Shop", "Frame/Buy")));
        Assert.Equal("Shop(Clone)/Frame/Buy", Tell(UIUtils.FindUIObject("", "Frame/Buy")));
        // An empty path gives null without a message, whereas a path that leads nowhere is
        // reported once.
        Assert.Null(UIUtils.FindUIObject("Shop", ""));
        Assert.Null(UIUtils.FindRootUI("", logErrorOnMiss: false));
        Assert.Empty(Logged);
        Assert.Null(UIUtils.FindUIObject("Shop", "Frame/Sell"));
        Assert.Equal("[UI] Cannot find ui: Frame/Sell", Assert.Single(Messages));
    }

    [Fact]
    public void Where_scripts_load_the_panels_only_theirs_count()
    {
        AddPanel("Shop", Shop);
        Give("bag", AddPanel("Bag", Shop));
        // From here the Shop is in the scene but not in the scripts' list, so it can't be found.
        Run("function LuaFunctionHelper.GetLoadedUIObjects() return { bag } end");
        Assert.Null(UIUtils.FindRootUI("Shop"));
        Assert.Equal("[UI] Cannot find ui: Shop", Assert.Single(Messages));
        Assert.Equal("Bag/Frame/Buy", Tell(UIUtils.FindUIObject("", "Frame/Buy")));

        UIUtils.FindRootUI("Bag")!.SetActive(false);
        // A hidden panel is still found by default, and only ignoreInactive leaves it out.
        Assert.NotNull(UIUtils.FindRootUI("Bag"));
        Assert.Null(UIUtils.FindRootUI("Bag", ignoreInactive: true, logErrorOnMiss: false));
    }

    /// <summary>
    /// Units go up in steps of 1024, so 1536 / 1024 = 1.50KB. PB is the last unit: 1e19 isn't
    /// carried further and reads 8881.78PB.
    /// </summary>
    [Theory]
    [InlineData(0, "0.00B")]
    [InlineData(1023, "1023.00B")]
    [InlineData(1536, "1.50KB")]
    [InlineData(1048576, "1.00MB")]
    [InlineData(1e18, "888.18PB")]
    [InlineData(1e19, "8881.78PB")]
    public void Sizes_are_told_in_their_units(double size, string expected) =>
        Assert.Equal(expected, UIUtils.HumanReadableSize(size));

    [Fact]
    public void An_effect_shows_over_a_widget_and_goes_along_or_not()
    {
        World.Assets.Add("Spark", Template.Read(World, "{}", "Spark"));
        new SceneObject("FXPool").AddComponent<SpawnPool>();
        var eye = new SceneObject("Eye").AddComponent<Camera>();
        eye.Transform.Position = new(0f, 0f, -10f);
        // This camera leaves out the UI layer, so the effect has to be placed in the world where
        // the camera sees it over the widget.
        eye.CullingMask = ~(1 << Layers.UI);
        SceneObject sign = AddPanel("GUI", """{ "name": "Sign", "position": [320, 0, 0] }""").FindChild("Sign")!;

        SceneObject? still = null;
        SceneObject? loyal = null;
        UIUtils.PlayUIFX("Spark", 0, sign, follow: false, effect => still = effect);
        UIUtils.PlayUIFX("Spark", 0, sign, follow: true, effect => loyal = effect);
        // The callback has already run when PlayUIFX returns, so both effects can be used at once.
        float place = still!.Transform.Position.x;
        // The sign is 320 right of the middle of a screen 1280 wide, which is pixel 960.
        Assert.Equal(640f + 320f, eye.WorldToScreen(still.Transform.Position).x, 1f);

        // Mirrors the sign to the other side: the effect that follows ends at the negative of its
        // old x, the other stays.
        sign.Transform.LocalPosition = new(-320f, 0f, 0f);
        World.Step();
        Assert.Equal(place, still.Transform.Position.x);
        Assert.Equal(-place, loyal!.Transform.Position.x, 0.01f);

        UIUtils.StopUIFX(loyal);
        UIUtils.PlayUIFX("Spark", 0, (SceneObject?)null, follow: false, effect => Assert.Same(loyal, effect));
        World.Step();
        Assert.Equal(Vector3.Zero, loyal.Transform.Position); // Reused from the pool, it follows nothing.

        bool isAnswered = false;
        // Without an effect name the callback is still called, with null, so a waiting script gets
        // its answer.
        UIUtils.PlayUIFX("", 0, sign, follow: true, effect => isAnswered = effect == null);
        Assert.True(isAnswered);
    }

    [Fact]
    public void A_list_uses_its_controls_again_and_lays_them_out_when_their_number_changes()
    {
        SceneObject list = AddPanel("GUI", """{ "name": "Row" }""", """ "Grid": {} """);
        int layouts = 0;
        var rows = new UIDynamicContainer(list.FindChild("Row")!.Transform);
        // The first update makes 5 rows before the counter is attached, going to 3 causes the one
        // layout counted, and repeating 3 causes none.
        foreach (int count in (int[])[5, 3, 3])
        {
            rows.Update(next =>
            {
                for (int i = 0; i < count; i++)
                    next();
            });
            // The callback that was set last is used from the next layout on.
            list.GetComponent<Grid>()!.Finished = () => layouts++;
        }
        Assert.Equal(1, layouts);
        // The first child is the Row that serves as the pattern and stays hidden. Of its 5 copies
        // 3 are in use, and 2 are kept for later.
        Assert.Equal("- x x x - -", ShownIn(list));
        rows.Clear();
        Assert.Equal("- - - - - -", ShownIn(list));
    }

    private static string ShownIn(SceneObject list) =>
        string.Join(
            ' ',
            Enumerable
                .Range(0, list.Transform.ChildCount)
                .Select(i => list.Transform.GetChild(i).SceneObject.ActiveSelf ? 'x' : '-')
        );

    [Fact]
    public void A_loaded_panel_lies_over_all_others_and_keeps_its_own_order()
    {
        SceneObject gui = AddPanel("GUI", """{ "name": "Place" }""");
        UIDynamicLoader loader = gui.FindChild("Place")!.AddComponent<UIDynamicLoader>();
        Assert.Null(loader.LoadUI());
        Assert.Equal("No prefab to load for dynamic UI.", Assert.Single(Messages));
        loader.prefab = Template.Read(
            World,
            """
            {
              "components": { "Panel": { "depth": 5 } },
              "children": [
                { "name": "Frame" },
                { "name": "Top", "active": false, "components": { "Panel": { "depth": 7 }, "UIDynamicLoader": { "depth": 10 } } }
              ]
            }
            """,
            "Shop"
        );
        Transform shop = loader.LoadUI()!;
        // A second call returns the panel that is already loaded instead of making another.
        Assert.Equal(shop, loader.LoadUI());
        Assert.Equal("GUI/Place/Shop", UIUtils.GetFullPath(shop.SceneObject));
        Assert.Equal("Place/Shop", UIUtils.GetFullPath(shop.SceneObject, limitedLayers: 2));
        SceneObject top = shop.Find("Top")!.SceneObject;
        // The panel's depth of 5 becomes 1000 and the inner 7 becomes 1002, so the distance of 2
        // between them is kept.
        Assert.Equal((1000, 1002), (shop.GetComponent<Panel>()!.Depth, top.GetComponent<Panel>()!.Depth));
        // The nested loader is raised as well, from 10 to 1010, so what it loads later can lie
        // above this panel.
        Assert.Equal(1010, top.GetComponent<UIDynamicLoader>()!.depth);
        Assert.Equal(Layers.UI, top.Layer);
        Assert.NotNull(shop.GetComponent<UIAutoFit>());
    }

    [Fact]
    public void A_figure_in_a_menu_lives_until_a_battle_does_it()
    {
        var figure = new SceneObject("Knight");
        var counter = figure.AddComponent<TurnCounter>();
        figure.AddComponent<UIAvatarTransform>();
        Wait(0.1f);
        // 6 frames at 60 per second hold 2 fixed updates, which the figure gets although no battle
        // runs.
        Assert.Equal(2, counter.Turns);
        RoomStatic.onBattleReady = 1;
        Wait(0.1f);
        // The flag is static, so it is put back before the assertion, which might throw. The count
        // of 2 shows that the menu stopped driving the figure.
        RoomStatic.onBattleReady = 0;
        Assert.Equal(2, counter.Turns);
    }

    private sealed class TurnCounter : Character
    {
        public int Turns { get; private set; }

        /// <summary>
        /// Counts the calls without running the base method, so the figure does nothing else in a
        /// turn.
        /// </summary>
        public override void OnFixedUpdate() => Turns++;
    }
}
