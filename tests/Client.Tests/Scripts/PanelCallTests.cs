/*
 * Checks the UILuaHelper functions with which scripts animate, listen to, mark, scroll and
 * photograph panels. Most tests build a small panel from JSON, call one function and compare the
 * widgets, the log or the list told; the test of tweens and widgets runs real Lua and reads its
 * table heard instead. Where an effect needs time, Wait advances the world between call and check.
 * Several tests repeat a call on purpose, since scripts may ask twice for the same event, lock or
 * grey picture.
 */
using Engine;

/// <summary>Functions with which scripts control panels and their widgets.</summary>
public class PanelCallTests : PanelTest
{
    private readonly List<string> told = [];

    /// <summary>
    /// The clips loop, so the end of an animation comes round again and again, which matters where
    /// something may be told only once.
    /// </summary>
    private static AnimationClip Clip(string name, float length) => new(name, length) { WrapMode = WrapMode.Loop };

    /// <summary>
    /// Each clip becomes a state of the same name.
    /// </summary>
    private static Animator AddDancer(params AnimationClip[] clips)
    {
        var animator = new SceneObject("Dancer").AddComponent<Animator>();
        animator.Controller = new()
        {
            States = [.. clips.Select(static clip => new AnimatorState { Name = clip.Name, Clip = clip })],
        };
        return animator;
    }

    /// <summary>
    /// Hop lasts 2 seconds and Bow 3. A time of 5 lies two rounds past 1 in Hop, and Bow gets 1 as
    /// well, although 5 - 3 would be 2. A negative time means the end of each clip, so 2 and 3. A
    /// time that fits into both clips stays as it is.
    /// </summary>
    [Theory]
    [InlineData(5f, 1f, 1f)]
    [InlineData(-1f, 2f, 3f)]
    [InlineData(1.5f, 1.5f, 1.5f)]
    public void An_event_is_put_where_further_rounds_of_a_clip_would_bring_it(float time, float first, float second)
    {
        AnimationClip[] clips = [Clip("Hop", 2f), Clip("Bow", 3f)];
        Animator animator = AddDancer(clips);
        UILuaHelper.AddAnimationEvent(animator, "Now", time);
        // An event of the same name is already there, so this call changes nothing: one event per
        // clip remains at its first time, and the object keeps a single listener component.
        UILuaHelper.AddAnimationEvent(animator, "Now", 0.5f);
        Assert.Equal([first, second], clips.Select(static clip => Assert.Single(clip.Events).Time));
        Assert.Single(animator.SceneObject.GetComponents<AnimationEventListener>());
    }

    [Fact]
    public void A_script_hears_once_of_the_end_of_an_animation()
    {
        Animator animator = AddDancer(Clip("Hop", 0.2f));
        UILuaHelper.ListenAnimationEventOnce(animator, "Over", () => told.Add("over"));
        Wait(0.1f);
        Assert.Empty(told);
        // The clip of 0.2 seconds ends about five times in this span, yet the function runs once.
        Wait(1f);
        Assert.Equal(["over"], told);
        // An object without an animator has no end to wait for, so the function runs inside the
        // call.
        UILuaHelper.ListenAnimationEventOnce(new SceneObject("Stone"), "Over", () => told.Add("at once"));
        Assert.Equal("at once", told[^1]);
    }

    [Fact]
    public void Scripts_wait_for_tweens_and_listen_to_widgets()
    {
        SceneObject panel = AddPanel(
            "Shop",
            """{ "name": "Bar", "components": { "Widget": {}, "ProgressBar": {} } }"""
        );
        Give("bar", panel.FindChild("Bar")!.Transform);
        // The order matters: the bar is asked about before its tween begins, so nothing moves and
        // the function runs at once. Slider and tween functions are handed the component itself,
        // from which the script reads Value. 'easeOUT' is accepted in this odd casing.
        Run(
            """
            heard = {}
            local function hear(text) heard[#heard + 1] = text end
            UILuaHelper.OnTweenFinished(bar, function() hear 'nothing moves' end)
            UILuaHelper.OnSliderValueChanged(bar, function(shown) hear(shown.Value) end)
            tween = Engine.AlphaTween.Begin(bar.SceneObject, 0.1, 0)
            UILuaHelper.SetTweenMethod(tween, 'easeOUT')
            UILuaHelper.OnTweenFinished(tween, function(moved) hear(moved.Value) end)
            local listener = Engine.EventListener.Of(bar.SceneObject)
            listener.OnPress = UILuaHelper.BoolDelegate(function(item, isDown) hear(item.Name .. tostring(isDown)) end)
            """
        );
        panel.FindChild("Bar")!.GetComponent<ProgressBar>()!.Value = 0.5f;
        panel.FindChild("Bar")!.SendMessage("OnPress", true);
        Wait(0.3f);
        // The entries stand in the order of the events: the immediate call, the new value 0.5,
        // "Bar" joined with true for the press, and the alpha 0 at which the tween ends.
        Assert.Equal("nothing moves 0.5 Bartrue 0", Get<string>("table.concat(heard, ' ')"));
        Assert.Contains("Sideways", ErrorOf("UILuaHelper.SetTweenMethod(tween, 'Sideways')"));
    }

    [Fact]
    public void A_name_hides_those_below_it()
    {
        SceneObject panel = AddPanel(
            "Bag",
            """
            { "name": "Item1", "children": [{ "name": "Item2" }] }, { "name": "Item3", "active": false },
            { "name": "Row", "children": [{ "name": "Item4" }] }
            """
        );
        // The search goes down through Row, whose name does not match, but stops at a match, so
        // Item2 below Item1 is not reported. The inactive Item3 is left out.
        UILuaHelper.GetChildrenByNamePrefix(panel, "Item", item => told.Add(item.Name));
        Assert.Equal(["Item1", "Item4"], told);
    }

    [Fact]
    public void Pictures_turn_grey_and_back()
    {
        SceneObject panel = AddPanel(
            "Shop",
            """
            { "name": "Gem", "components": { "Sprite": { "atlas": "Ui", "spriteName": "Gem" } } },
            { "name": "Photo", "active": false, "components": { "TextureWidget": { "shader": "Lit" } } }
            """
        );
        // The grey shader is found by its name, the usual one plus " Gray", so both have to be
        // among the assets.
        foreach (string name in new[] { "Lit", "Lit Gray" })
            World.Assets.Add(name, new Shader(name));
        panel.FindChild("Photo")!.GetComponent<TextureWidget>()!.Shader = World.Graphics.FindShader("Lit");
        string Looks() =>
            $"{panel.FindChild("Gem")!.GetComponent<Sprite>()!.Atlas!.Name}, {panel.FindChild("Photo")!.GetComponent<TextureWidget>()!.Shader!.Name}";

        UILuaHelper.SetGray(panel, true);
        // A second call must not add the ending again. Photo is inactive and still has to change.
        UILuaHelper.SetGray(panel, true);
        Assert.Equal("UiGray, Lit Gray", Looks());
        UILuaHelper.SetGray(panel, false);
        Assert.Equal("Ui, Lit", Looks());
    }

    [Fact]
    public void What_is_locked_bears_a_sign_over_its_panel()
    {
        SceneObject shop = AddPanel("Shop", """{ "name": "Guild", "components": { "Widget": { "width": 80 } } }""");
        shop.GetComponent<Panel>()!.Depth = 10;
        SceneObject guild = shop.FindChild("Guild")!;
        // Each refusal returns null and logs its own message: no name, no root in the settings,
        // and, once the root is set, no lock of that name below it.
        Assert.Null(UILuaHelper.AddFunctionLock(guild, ""));
        Assert.Null(UILuaHelper.AddFunctionLock(guild, "Later"));
        new SceneObject("Options").AddComponent<UIGlobalSettings>().functionOptions.functionLockRoot = Add(
            "Locks",
            """{ "children": [{ "name": "Later", "components": { "Panel": {} }, "children": [{ "name": "Mask", "components": { "Widget": {} } }] }] }"""
        );
        Assert.Null(UILuaHelper.AddFunctionLock(guild, "Never"));
        Assert.Equal(
            [
                "Cannot add function lock with empty lockName",
                "FunctionLockRoot is not been set in UIGlobalSettings",
                "Cannot find function lock: Never",
            ],
            Messages
        );

        SceneObject sign = UILuaHelper.AddFunctionLock(guild, "Later")!;
        // The sign gets a depth of 12, above the shop's 10, and its mask takes over the width of
        // 80 from what it covers.
        Assert.Equal((12, Layers.UI), (sign.GetComponent<Panel>()!.Depth, sign.Layer));
        Assert.Equal(80, sign.FindChild("Mask")!.GetComponent<Widget>()!.Width);
        // An existing sign is returned before the name is looked at, so even the empty name
        // refused above gives the same object.
        Assert.Same(sign, UILuaHelper.AddFunctionLock(guild, ""));
    }

    [Fact]
    public void News_are_marked_in_the_corner()
    {
        SceneObject badge = Add("Reminder", """{ "components": { "Widget": {} } }""");
        new SceneObject("Options").AddComponent<UIGlobalSettings>().uiOptions.reminderSetting.prefab = badge;
        SceneObject mail = AddPanel(
                "Menu",
                """{ "name": "Mail", "components": { "Widget": { "width": 200, "height": 100 } }, "children": [{ "name": "Text", "components": { "Widget": { "depth": 4 } } }] }"""
            )
            .FindChild("Mail")!;
        // Switching off a mark that was never shown must not create one.
        UILuaHelper.EnableReminder(mail, false);
        Assert.Null(mail.FindChild("Reminder"));
        UILuaHelper.EnableReminder(mail, true);
        SceneObject shown = mail.FindChild("Reminder")!;
        // Mail is 200 by 100 around its centre, so its upper right corner is at (100, 50); the
        // mark sits 2 units inside it on both axes. Its depth is one above the highest in Mail,
        // the 4 of Text.
        Assert.Equal(new Vector3(98f, 48f, 0f), shown.Transform.LocalPosition);
        Assert.Equal(5, shown.GetComponent<Widget>()!.Depth);
        UILuaHelper.EnableReminder(mail, false);
        // The mark is only hidden; the object stays below Mail.
        Assert.False(shown.ActiveSelf);
    }

    /// <summary>
    /// The content is 400 wide and the view 100. Places 0.95 and 0.05 put the item at x = 180 and x
    /// = -180, closer than 0.1 to an end, and the list goes all the way to that end. The middle, x
    /// = 0, gives 0.5.
    /// </summary>
    [Theory]
    [InlineData(0.95f, 1f)]
    [InlineData(0.05f, 0f)]
    [InlineData(0.5f, 0.5f)]
    public void A_list_scrolls_to_what_has_to_show(float place, float amount)
    {
        SceneObject screen = AddPanel(
            "Shop",
            """
            {
              "name": "List", "components": { "Panel": { "clipping": "SoftClip", "clipRegion": [0, 0, 100, 100] }, "ScrollView": { "movement": "Horizontal" } },
              "children": [{ "name": "All", "components": { "Widget": { "width": 400 } }, "children": [{ "name": "Item" }] }]
            }
            """
        );
        World.Step();
        SceneObject list = screen.FindChild("List")!;
        SceneObject item = list.FindChild("All/Item")!;
        item.Transform.LocalPosition = new(place * 400f - 200f, 0f, 0f);
        UILuaHelper.EnsureVisibleInScrollView(list, list.FindChild("All"), item, 0.1f);
        Assert.Equal(amount, list.GetComponent<ScrollView>()!.DragAmount.x, 0.01f);
    }

    [Fact]
    public void The_first_card_that_shows_goes_under_the_pile()
    {
        SceneObject pile = Add(
            "Pile",
            """{ "children": [{ "name": "A", "active": false }, { "name": "B" }, { "name": "C" }] }"""
        );
        // A is inactive and is passed over without losing its place; B, the first active card,
        // moves behind C and is returned.
        Assert.Equal("B", UILuaHelper.MoveFirstActiveChildToEnd(pile)!.Name);
        Assert.Equal(["A", "C", "B"], Tarvex.LuaHelper.GetAllChild(pile).Select(static card => card.SceneObject.Name));
    }

    [Fact]
    public void A_photo_is_as_high_as_the_view_asks_for()
    {
        World.Screen.Resize(1920, 1080);
        Camera camera = new SceneObject("Eye").AddComponent<Camera>();
        var usual = new RenderTarget("Mirror", 1920, 1080);
        camera.Target = usual;
        RenderTarget? photo = null;
        // Stands in for reading pixels: it remembers the target it was given and returns four
        // bytes per pixel, so the size of the photo can be checked without a graphics device.
        World.Graphics.Reader = target => new byte[(photo = target)!.Width * target!.Height * 4];

        string path = UILuaHelper.BuildScreenShotImagePath(camera, 540, "png")!;
        Assert.Equal("ScreenShot.png", Path.GetFileName(path));
        // The first byte of a PNG file is not a letter; the three after it spell the format's
        // name.
        Assert.Equal("PNG"u8, File.ReadAllBytes(path).AsSpan(1, 3));
        // The number asked for is the width. The height follows the screen's shape and is rounded
        // down: 540 * 1080 / 1920 = 303.75, so 303.
        Assert.Equal((540, 303), (photo!.Width, photo.Height));
        // A width of 1 would give a height of 0.56, which rounds down to nothing, so the height is
        // kept at 1 at least.
        UILuaHelper.BuildScreenShotImageBytes(camera, 1, "tga", saveToFile: false);
        Assert.Equal((1, 1), (photo!.Width, photo.Height));

        World.Graphics.Reader = static _ => throw new InvalidOperationException("no memory");
        Assert.Throws<InvalidOperationException>(() => UILuaHelper.BuildScreenShotImageBytes(camera, 9, null, false));
        // Even when reading fails, the camera gets back the target it had before, and the
        // temporary one is released.
        Assert.Equal((usual, 0), (camera.Target, World.Graphics.TemporariesInUse));
    }
}
