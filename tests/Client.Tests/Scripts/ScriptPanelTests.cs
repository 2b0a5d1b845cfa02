/*
 * Opens a panel named Bag from a small template and follows how its script module, its buttons and
 * its layers behave until it is destroyed. The module notes each call it gets in a script list,
 * and reading Heard returns and empties that list, so a test compares only what has happened since
 * its last reading. Other tests use LuaObject, whose table gets the events of a single scene
 * object, also when the object comes from a pool.
 */
using Engine;
using Korvane;
using KvPackSystem;

/// <summary>Panels and objects that are controlled by script tables.</summary>
public class ScriptPanelTests : ScriptTest
{
    public ScriptPanelTests()
    {
        ClientStart.Prepare(World);
        AppFacade.Instance.AddManager<PanelManager>();
        // Mask starts on a layer of its own, which matters to the test that hides and restores the
        // panel.
        World.Assets.Add(
            "Bag",
            Template.Read(
                World,
                """{ "layer": "UI", "children": [{ "name": "Gem" }, { "name": "Mask", "layer": "UIAvatar" }] }""",
                "Bag"
            )
        );
        // Bag has no functions of its own: its metatable answers any name with a function that
        // notes the name and the first argument. A test can therefore see calls in order without
        // declaring them, or set a real function on Bag, which then takes precedence.
        Run(
            """
            heard = {}
            function note(text) heard[#heard + 1] = text end
            function take() local all = table.concat(heard, ', ') heard = {} return all end
            Bag = setmetatable({}, { __index = function(_, name)
                return function(a) note(a == nil and name or name .. ' ' .. tostring(a)) end
            end })
            function open()
                Tarvex.LuaHelper.GetPanelManager():CreatePanel('Bag', function(made)
                    note 'made'
                    panel = made
                    bag = Tarvex.LuaHelper.GetComponent(made, 'Tarvex.LuaBehaviour')
                end)
            end
            """
        );
    }

    /// <summary>
    /// Reading it empties the list, so two readings in a row give different results.
    /// </summary>
    private string Heard => Get<string>("take()")!;

    private SceneObject Panel => Get<SceneObject>("panel")!;

    private static void Click(SceneObject item) => item.SendMessage("OnClick");

    [Fact]
    public void A_panel_lives_with_the_module_of_its_name()
    {
        Run("open()");
        Assert.Equal("Bag(Clone)", Panel.Name);
        // The module gets the panel's Transform as argument; the replacement cuts its text down to
        // the panel's name. "made" comes last, so the panel is already enabled when the script's
        // callback gets it.
        Assert.Equal(
            "PreAwake Bag(Clone), Awake Bag(Clone), PostAwake Bag(Clone), PreEnable, OnEnable, PostEnable, made",
            Heard.Replace("Transform on ", "")
        );
        // Start waits for the first step after opening, whereas the pause below is heard at once,
        // without a step.
        World.Step();
        Assert.StartsWith("Start ", Heard);
        World.IsPaused = true;
        Assert.Equal("OnApplicationPause true", Heard);
        Click(Panel);
        Assert.Equal("OnClick", Heard);
        Panel.DestroyNow();
        Assert.Equal("PreDisable, OnDisable, PostDisable, PreDestroy, OnDestroy, PostDestroy", Heard);
    }

    [Fact]
    public void A_panel_whose_scripts_fail_stays_closed()
    {
        // The global nothing doesn't exist, so indexing it raises an error inside Awake. The panel
        // must then stay inactive, and the single logged error must name the object concerned.
        Run("function Bag.Awake() nothing.at = 'all' end open()");
        Assert.False(Panel.ActiveSelf);
        Assert.DoesNotContain("OnEnable", Heard);
        LogEntry fault = Assert.Single(Logged, static entry => entry.Level == LogLevel.Error);
        Assert.StartsWith("LuaException: test.lua:1: attempt to index", fault.Text);
        Assert.EndsWith("(LuaBehaviour on Bag(Clone))", fault.Text);
    }

    /// <summary>Otherwise it would open, but do nothing and never close.</summary>
    [Fact]
    public void Authors_hear_what_a_panel_lacks()
    {
        Run("Bag = nil open()");
        LogEntry fault = Assert.Single(Logged, static entry => entry.Level == LogLevel.Error);
        Assert.Contains("require \"Bag\"", fault.Text);

        World.Assets.AddPacks(World.Paths.Content);
        // The path is misspelt on purpose: the message has to repeat it as written and point to
        // the line of the caller.
        string error = ErrorOf("require('Parts').onClick(panel, { ['Window/Clsoe'] = open })");
        Assert.Equal("test.lua:1: Bag has no part \"Window/Clsoe\"", error);
    }

    [Fact]
    public void Buttons_call_their_functions_as_long_as_those_are_wanted()
    {
        // The take() at the end throws away what was noted while opening.
        Run("open() gem = panel:FindChild('Gem') bag:AddClick(gem, function(item) note(item.Name) end) take()");
        SceneObject gem = Get<SceneObject>("gem")!;
        Click(gem);
        Assert.Equal("Gem", Heard);
        // A second function for the same button is refused until RemoveClick frees it.
        Assert.Contains("Gem", ErrorOf("bag:AddClick(gem, note)"));
        Run("bag:RemoveClick(gem)");
        Click(gem);
        Assert.Equal("", Heard);

        // Adds a function again, so that the button still holds one when the scripts are closed. A
        // click after that must not log an error.
        Run("bag:AddClick(gem, note)");
        LuaManager.Instance!.Close();
        Click(gem);
        Assert.DoesNotContain(Logged, static entry => entry.Level == LogLevel.Error);
    }

    [Fact]
    public void The_back_key_closes_what_a_click_beside_it_would_close()
    {
        Run("open()");
        // Without a close mask there is nothing to close, so the key is reported as unhandled.
        Assert.False(Get<bool>("bag:HandleEscapeKeyPress()"));
        string? closed = null;
        LuaFunctionHelper.CloseUI = name => closed = name;
        Panel.AddComponent<UiRoot>();
        Panel.AddComponent<UICloseMask>();
        SceneObject part = Panel.FindChild("Gem")!;
        part.AddComponent<UICloseMask>();
        Assert.True(Get<bool>("bag:HandleEscapeKeyPress()"));
        // The mask on the panel closes it by its module's name, while the mask on the part only
        // hides that part.
        Assert.Equal(("Bag", false), (closed, part.ActiveSelf));
        // The slot is static, so later tests would otherwise call this lambda.
        LuaFunctionHelper.CloseUI = null;
    }

    [Fact]
    public void A_hidden_panel_comes_back_with_all_its_parts()
    {
        Run("open() bag:LayerHide()");
        Assert.Equal(GameLayer.ID.Default, Panel.FindChild("Gem")!.Layer);
        Run("bag:RestoreLayer()");
        // The template has Mask on UIAvatar, but after hiding and restoring it is expected on UI,
        // like the rest of the panel.
        Assert.Equal(GameLayer.ID.UI, Panel.FindChild("Mask")!.Layer);
    }

    [Fact]
    public void A_preloaded_panel_has_no_scripts()
    {
        Run(
            "Tarvex.LuaHelper.GetPanelManager():PreloadPanel('Bag', function(pack, made) panel = made note(pack.resName) end)"
        );
        Assert.Equal("Bag", Heard);
        // An opened panel also carries a LuaBehaviour, so a single component shows that none was
        // added.
        Assert.Single(Panel.Components);
    }

    [Fact]
    public void A_table_hears_what_happens_to_its_object()
    {
        SceneObject item = new("Stone");
        // The visitor needs a collider and a Body to set off the trigger.
        item.AddComponent<BoxCollider>().IsTrigger = true;
        Table("_G")["stone"] = item.AddComponent<LuaObject>();
        Run(
            """
            stone.lua = {
                name = 'stone',
                Start = function(self) note(self.name) end,
                OnTriggerEnter = function(self, other) note(other.Name) end,
                Destroy = function() note 'gone' end,
            }
            """
        );
        SceneObject visitor = new("Visitor");
        visitor.AddComponent<Body>();
        visitor.AddComponent<BoxCollider>();
        World.Step(0.05f);
        World.Step(0.05f);
        Assert.Equal("stone, Visitor", Heard);
        // The second call must do nothing: "gone" is noted once. Destroy ends the table's part
        // only, and the component stays alive.
        Run("stone:Destroy() stone:Destroy()");
        Assert.Equal("gone", Heard);
        Assert.True(item.GetComponent<LuaObject>().IsAlive());
    }

    [Fact]
    public void What_scripts_gave_a_pooled_object_is_gone_in_its_next_life()
    {
        SpawnPool pool = new SceneObject("StonePool").AddComponent<SpawnPool>();
        SceneObject template = Template.Read(World, """{ "components": { "LuaObject": {} } }""", "Stone");
        // The second round matters: its first checks would find the info, the table or the
        // follower of the first life if despawning had left them on the object.
        for (int life = 0; life < 2; life++)
        {
            SceneObject stone = pool.Spawn(template, default, Quaternion.Identity)!;
            Assert.Equal((null, null), (UILuaHelper.GetExtraInfo(stone), stone.GetComponent<LuaObject>()!.lua));
            Table("_G")["stone"] = stone;
            Run(
                "UILuaHelper.AttachExtraInfo(stone, 'mine') Tarvex.LuaHelper.GetComponent(stone, 'LuaObject').lua = {}"
            );
            Assert.Equal("mine", UILuaHelper.GetExtraInfo(stone));
            Assert.Null(stone.GetComponent<Follower>());
            UILuaHelper.AddFollower(stone, pool, Vector3.Up);
            World.Step();
            pool.Despawn(stone);
        }
    }
}
