/*
 * Checks the client from the side of its scripts: snippets are run through the inherited Run, and
 * Get or Scripts.CallFunction bring the results back to C#. Fixed-point numbers, random draws,
 * timers, routines, settings and characters are covered. Script globals set by one Run can be used
 * by later ones in the same test, and several tests rely on that. Static settings of the client
 * outlast a test, so Dispose puts them back.
 */
using Engine;

/// <summary>The client's numbers, settings and helpers, used by scripts.</summary>
public class ScriptedToolsTests : ScriptTest
{
    /// <summary>
    /// The expressions in the tests below use these short names, so they must exist before a test
    /// begins.
    /// </summary>
    public ScriptedToolsTests() => Run("LFloat = Lockstep.Math.LFloat LVector3 = Lockstep.Math.LVector3");

    /// <summary>
    /// These values are static and would leak into other tests; the base class is disposed last.
    /// </summary>
    public override void Dispose()
    {
        UtilEx.ResetRandom();
        GameConfig.language = "zh-CN";
        Const.CheckServerGroup = "";
        base.Dispose();
    }

    [Theory]
    [InlineData("LFloat.FromRaw(15000)", "1.5")]
    [InlineData("LFloat('', 7)", "0.7")]
    [InlineData("LFloat.two * 3 + 1", "7")]
    [InlineData("1 - LFloat.one / 4", "0.75")]
    [InlineData("1 / LFloat.two", "0.5")]
    [InlineData("LFloat.two * 0.25", "0.5")]
    [InlineData("LVector3(1, 0.5, -2)", "(1,0.5,-2)")]
    [InlineData("LVector3.up * 0.5", "(0,0.5,0)")]
    [InlineData("Lockstep.Math.LQuaternion.Euler(0, 0, 0) * LVector3.up", "(0,1,0)")]
    public void Fixed_point_numbers_mix_with_those_of_scripts(string expression, string expected) =>
        Assert.Equal(expected, Get<string>($"tostring({expression})"));

    [Fact]
    public void Whole_bounds_draw_whole_numbers()
    {
        UtilEx.intSeed = 1;
        // Whole bounds go to the integer draw, giving the same 41 that seed 1 yields in C#. One
        // fractional bound is enough for a fraction between 0.5 and 1.
        Assert.Equal(
            "41 0.7817",
            Get<string>("UtilEx.RandomRange(0, 100) .. ' ' .. tostring(UtilEx.RandomRange(0.5, 1))")
        );
    }

    [Fact]
    public void Timers_call_script_functions()
    {
        // An interval of 100 matches a step of 0.1 seconds, so two steps make two calls; the third
        // step, after the stop, adds none.
        Run("calls = 0 function call() calls = calls + 1 end timer = TimeInfoManager.StartTimer(100, call)");
        World.Step(0.1f);
        World.Step(0.1f);
        Run("TimeInfoManager.StopTimer(timer)");
        World.Step(0.1f);
        Assert.Equal(2, Get<int>("calls"));
    }

    [Fact]
    public void Routines_of_scripts_pause_over_frames()
    {
        // A bare yield waits for a frame, a number waits for that many seconds, and a routine
        // waits for that routine to end.
        Run(
            """
            log = ''
            local function note(text) log = log .. text .. ' ' end
            loop = KvPackSystem.LuaManager.Instance.loop
            local first = loop:StartRoutine(function()
                note('begun') coroutine.yield() note('frame') coroutine.yield(0.3) note('seconds')
            end)
            loop:StartRoutine(function() coroutine.yield(first) note('other') error('a faulty script') end)
            endless = loop:StartRoutine(function() while true do coroutine.yield() end end)
            """
        );
        // A routine runs up to its first yield as soon as it is started, before the world takes a
        // step.
        Assert.Equal("begun ", Get<string>("log"));
        World.Step(0.1f);
        World.Step(0.1f);
        Assert.Equal("begun frame ", Get<string>("log"));
        // Five steps give 0.5 seconds, enough for the pause of 0.3 and for the second routine,
        // which waits on the first.
        for (int i = 0; i < 5; i++)
            World.Step(0.1f);
        Assert.Equal("begun frame seconds other ", Get<string>("log"));
        // The error ends up as a single message and is not thrown out of World.Step.
        Assert.Contains("a faulty script", Assert.Single(Messages));
        Run("loop:StopRoutine(endless)");
        Assert.False(Get<bool>("endless.IsRunning"));
    }

    [Fact]
    public void Scripts_reach_settings_and_chance()
    {
        Run("GameConfig.SetLuaConfig { enableGateSync = true }");
        Assert.True(GameConfig.luaConfig.enableGateSync);
        // An empty table turns enableGateSync off again: the settings are replaced as a whole, not
        // merged with the earlier ones.
        Run("GameConfig.SetLuaConfig {}  GameConfig.language = 'thai'  Const.CheckServerGroup = 'a'");
        Assert.Equal(
            (false, "thai", "a"),
            (GameConfig.luaConfig.enableGateSync, GameConfig.language, Const.CheckServerGroup)
        );
        GameSettings.Init();
        Assert.Equal("kva-JoystickMode-1", Get<string>("GameSettings.JOYSTICK_KEY"));
        // The upper bound is left out for whole numbers, so 5 must not come up.
        Assert.InRange(Get<double>("UtilEx.RandomRange(3, 5)"), 3, 4);
        Run("GameSettings.SetMusicFactor(0.5)  UtilEx.intSeed = 1");
        Assert.Equal((0.5f, 1ul), (GameSettings.musicFactor, UtilEx.intSeed));

        Run("GameSettings.Store:SetInt(GameSettings.JOYSTICK_KEY, 2)");
        // Init is run again so that the value written to the store is read into joystickMode.
        GameSettings.Init();
        Assert.Equal(2, GameSettings.joystickMode);
    }

    [Fact]
    public void A_seed_comes_back_to_the_last_bit()
    {
        // This seed is far above 2^53, so passing it through a double would change its last
        // digits. It has to come back equal in C#, equal in the script and exact as text.
        UtilEx.intSeed = 4647606190884287019;
        Run("seed = UtilEx.intSeed  UtilEx.intSeed = 7");
        Assert.Equal(7ul, UtilEx.intSeed);
        Run("UtilEx.intSeed = seed  assert(seed == UtilEx.intSeed)");
        Assert.Equal(4647606190884287019ul, UtilEx.intSeed);
        Assert.Equal("4647606190884287019", Get<string>("tostring(seed)"));
        SimulationRandom.Reset();
    }

    [Fact]
    public void Scripts_hurt_push_and_strengthen_characters()
    {
        Run(
            """
            function play(who)
                assert(who:ChangeHP(-30, nil, ChangeStatus.Crit, nil, true, 0) == -30)
                who:AddStatus(CharacterStatusMask.Furious)
                who:OpenDialogue3DWithText("Ow!", false)
                who.moveAgent:MoveDirectly(Lockstep.Math.LVector3.forward)
                local haste = CharacterEnhancement()
                haste:From({ moveSpeedEnh = 5000 })
                who:RegisterEnhancement("Haste", haste)
                return who.curHP, who.networkID
            end
            """
        );
        var figure = new SceneObject("Figure");
        var agent = figure.AddComponent<KvCharacterMoveAgent>();
        var fighter = figure.AddComponent<FightableCharacter>();
        QuietRoom.Make(fighter);
        // The return of 70 after losing 30 means that the character began with 100. Script numbers
        // arrive in C# as doubles.
        Assert.Equal([70.0, 0.0], Scripts.CallFunction("play", fighter));
        Assert.True(fighter.ContainsStatus(CharacterStatusMask.Furious));
        // The forward move ends at z = 1. The raw enhancement of 5000 is one half, so a speed of 2
        // becomes 2 * 1.5 = 3.
        Assert.Equal((1, 3), (agent.controller.transform3D.position.z, fighter.GetAdjustedMoveSpeed(2)));
    }

    [Fact]
    public void Scripts_choose_targets()
    {
        Run(
            """
            function choose(near)
                local here = Lockstep.Math.LVector3.zero
                assert(UtilEx.FindCharacter({ near }, here) == near)
                assert(UtilEx.FindCharacter({ near }, here, nil, CharacterFindMode.Random) == near)
                local info = AutoLockInfo()
                info.lockingPreference = LockingPreference.Distance
                return UtilEx.FindOpponentToLock({ near }, near, here, info)
            end
            function measure(near)
                local isNear, distance = UtilEx.IsCharacterInRadius(near, Lockstep.Math.LVector3.zero, 4)
                return isNear, tostring(distance)
            end
            function isInside(near, center)
                return UtilEx.IsCharacterInRectangle(near, center, Engine.Vector2(1, 1), 0)
            end
            """
        );
        Player player = MakePlayer(1);
        QuietRoom.Make(player);
        // With a single candidate, each way of choosing has to return it, the random one included,
        // so no seed is needed.
        Assert.Equal([player], Scripts.CallFunction("choose", player));
        // At x = 3 the player is inside the radius of 4, and the second value returned is the
        // distance, not the radius.
        player.transform3D.position = new(3, 0, 0);
        Assert.Equal([true, "3"], Scripts.CallFunction("measure", player));
        Assert.Equal([true], Scripts.CallFunction("isInside", player, player.Transform));
    }
}
