/*
 * Tests UICloseMask, the area around a panel that closes it when tapped. The constructor builds a
 * Shop panel holding a Window, with a small X inside it, and routes both CloseUI calls and sounds
 * into lists. A mask on the whole panel closes through the CloseUI script function, while one on
 * the inner window only deactivates that window. Masks also share a darkening of characters, which
 * lasts until the last coloured one has closed.
 */
using Engine;

/// <summary>Backdrops close their panels, and darken what is behind.</summary>
public class CloseMaskTests : PanelTest
{
    private const string Window = """
        { "name": "Window(Clone)", "components": { "Panel": { "depth": 1 }, "Widget": {}, "TouchArea": {} }, "children": [{ "name": "X", "position": [200, 0, 0], "components": { "Widget": {}, "TouchArea": {} } }] }
        """;

    private readonly List<string> closed = [];
    private readonly SceneObject gui;
    private readonly SceneObject window;

    public CloseMaskTests()
    {
        // Only these three events are set, and they are heard as "event:/" followed by the name.
        new SceneObject("Options").AddComponent<UIGlobalSettings>().soundOptions.closeMask = new()
        {
            openUI = new() { eventName = "OpenUI" },
            openSecondaryUI = new() { eventName = "Open" },
            closeSecondaryUI = new() { eventName = "Close" },
        };
        LuaFunctionHelper.CloseUI = closed.Add;
        gui = AddPanel("Shop(Clone)", Window);
        window = gui.FindChild("Window(Clone)")!;
    }

    private UICloseMask AddMask(SceneObject panel, bool isColored = true)
    {
        UICloseMask mask = panel.AddComponent<UICloseMask>();
        mask.colorEnabled = isColored;
        return mask;
    }

    [Fact]
    public void A_click_beside_a_panel_closes_it()
    {
        AddMask(gui);
        UICloseMask mask = AddMask(window);
        Wait(0.1f);
        // The middle of the screen lies on the window's own TouchArea, so the mask behind it must
        // not get the tap.
        Click(0f, 0f);
        Assert.True(window.ActiveSelf);
        Assert.Equal(("Window", UIType.SecondaryUI), (mask.uiName, mask.uiType));
        // This point is beside the window, and the inner mask takes the tap before the one of the
        // shop, so CloseUI isn't called yet.
        Click(400f, 200f);
        Assert.False(window.ActiveSelf);
        Assert.Empty(closed);
        Click(400f, 200f); // Now only the backdrop of the whole panel is there.
        Assert.Equal(["Shop"], closed);
        Assert.Equal(["event:/OpenUI", "event:/Open", "event:/Close"], Sounds);

        window.SetActive(true);
        mask.Close();
        Assert.False(window.ActiveSelf);
        Assert.Equal("event:/Open", Sounds[^1]); // Only clicks play the closing sound.
    }

    [Fact]
    public void Scripts_say_after_its_making_how_a_panel_is_closed()
    {
        UICloseMask mask = AddMask(window);
        Assert.Same(window, mask.closeTarget);
        // These fields are set after AddComponent, so the mask must not settle its behaviour while
        // it is being added.
        mask.closeOnClick = false;
        mask.closeOnButton = window.FindChild("X");
        mask.validationDelay = 0.5f;
        Wait(0.2f);
        // Only about 0.2 s have passed of the 0.5 s validationDelay, so even the closing button is
        // ignored.
        Click(200f, 0f);
        Assert.True(window.ActiveSelf);
        Wait(0.4f);
        // The delay is over, but with closeOnClick off a tap on the backdrop does nothing.
        Click(400f, 200f);
        Assert.True(window.ActiveSelf);
        Click(200f, 0f);
        Assert.False(window.ActiveSelf);

        window.SetActive(true);
        mask.validationDelay = 0f;
        // A handler takes the place of the closing: it is called, and the window stays open.
        mask.onClose = () => closed.Add("asked");
        Click(200f, 0f);
        Assert.True(window.ActiveSelf);
        Assert.Equal(["asked"], closed);

        mask.onClose = static () => throw new InvalidOperationException("broken script");
        mask.Close(); // The back key goes on to the other masks of the panel.
        Assert.Contains(Logged, static entry => entry.Text.Contains("broken script"));
    }

    [Fact]
    public void Characters_are_dark_until_the_last_coloured_backdrop_has_gone()
    {
        AddMask(gui, isColored: false);
        Assert.False(ShaderController.isCharactBrightnessLower);
        UICloseMask first = AddMask(window);
        UICloseMask second = AddMask(window.FindChild("X")!);
        World.Step();
        // Turning the colour off after the masks have darkened the characters must not keep their
        // closing from undoing it.
        first.colorEnabled = second.colorEnabled = false;
        second.Close();
        Assert.True(ShaderController.isCharactBrightnessLower);
        first.Close();
        Assert.False(ShaderController.isCharactBrightnessLower);
        Assert.Empty(Logged);
    }

    /// <summary>
    /// The flag tells whether the screen has its size before the mask is made or changes
    /// afterwards.
    /// </summary>
    [Theory]
    [InlineData(400, 300, true)]
    [InlineData(300, 900, true)]
    [InlineData(300, 900, false)]
    [InlineData(1600, 400, false)]
    public void A_backdrop_covers_a_window_of_any_shape(int width, int height, bool isOpenedThere)
    {
        if (isOpenedThere)
            World.Screen.Resize(width, height);
        AddMask(window);
        World.Screen.Resize(width, height);
        // The mask sits on the window, so it has to cover the screen even when its window is off
        // centre.
        window.Transform.LocalPosition = new(300f, 0f, 0f);
        // Two opposite corners, 2 pixels from the edges. They are pressed directly because Click
        // assumes a screen of 1280 x 720.
        foreach (Vector2 corner in (Vector2[])[new(2f, 2f), new(width - 2f, height - 2f)])
        {
            window.SetActive(true);
            World.Step();
            World.Input.PressPointer(1, corner);
            World.Step();
            World.Input.ReleasePointer(1);
            World.Step();
            Assert.False(window.ActiveSelf);
        }
    }
}
