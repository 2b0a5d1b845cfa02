/*
 * Plays the second stage, once along its whole way and then in single situations. The long test
 * goes from the locked start past boars, gate and evening to the warden's words, his defeat and
 * the win. The others jump ahead: they activate a part of the stage, shrink the mist or announce a
 * time. Most of them first let 5 seconds pass, because the characters are locked at the start.
 * Parts are looked up by name, so renaming one in the scene breaks these tests.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>The second stage.</summary>
public sealed class MoonGateTests() : StageTest("MoonGate")
{
    /// <summary>
    /// The part must exist and carry the component; the lookup has no other answer for a wrong name
    /// than a failure.
    /// </summary>
    private static T Part<T>(string name)
        where T : Component => RoomStatic.FindSceneObject(name)!.GetComponent<T>()!;

    /// <summary>
    /// False both when the object is missing and when it is there but inactive.
    /// </summary>
    private static bool IsEvening => RoomStatic.FindSceneObject("Evening") is { ActiveInHierarchy: true };

    private string Aim => Part<Transform>("Aim").Find("Text")!.GetComponent<Label>()!.Text;

    [Fact]
    public void The_way_leads_through_the_gate_into_the_evening()
    {
        World.FindFirst<ScriptedStage>()!.lives = 9; // The way is tested here, not the player's skill.
        Assert.True(RoomStatic.IsLockingCharactersAI());
        World.Run(seconds: 5f);
        Assert.Equal((false, "Find the gate in the old town"), (RoomStatic.IsLockingCharactersAI(), Aim));
        Gate gate = Part<Gate>("Gate");
        RunTo(default, () => World.FindFirst<Monster>() != null, longest: 10f);
        Assert.Equal(("Drive the boars away", true), (Aim, RoomStatic.status.mapIndicatorEnabled));
        Label tip = Part<Transform>("GUI").Find("Tip/Text")!.GetComponent<Label>()!;
        Play(() => tip.Text.StartsWith("His shield"), longest: 200f);
        // The gate opens only after the fights, so the player has to play on, not just wait.
        Play(() => gate.IsInOpenStates(), longest: 200f);
        World.Run(seconds: 4f);
        RunTo(gate.Transform.Position, () => IsEvening, longest: 60f);
        Assert.NotEqual(0f, Part<Panel>("Curtain").Alpha); // It rises again after the place has changed behind it.
        // The player has been moved to the new place, which the curtain hid.
        Assert.InRange(Self.Transform.Position.z, -4f, -1f);
        Assert.False(gate.SceneObject.ActiveInHierarchy);
        Assert.Equal("Clear the square of wisps and shades", Aim); // Not the gate, which is gone.
        Assert.True(RoomStatic.FindSceneObject("Grass 1")!.FindChild("Fireflies")!.ActiveInHierarchy);

        Play(() => Part<RoomCommandHandler>("Warden").isActivated, longest: 120f);
        Assert.Equal("Defeat the warden of the gate", Aim);
        // Kept for the comparison after the fight, when the fog must have another colour.
        Color evening = World.RenderSettings.FogColor;
        Assert.True(World.RenderSettings.Fog);
        Assert.True(World.FindFirst<CameraShade>(includeInactive: true)!.SceneObject.ActiveSelf);
        Transform words = Part<Transform>("Dialogue").Find("Frame/Text")!;
        // The words appear some time after the warden's part has been activated.
        WaitUntil(() => words.SceneObject.ActiveInHierarchy);
        World.Run(seconds: 0.1f);
        Assert.True(RoomStatic.IsLockingCharactersAI());
        foreach (string line in (string[])["The gate is shut", "Then who", "...Nobody leaves"])
        {
            // Each line gets half a second before it is read and then dismissed by key.
            World.Run(seconds: 0.5f);
            Assert.StartsWith(line, words.GetComponent<Label>()!.Text);
            World.Tap(Key.J);
            World.Tap(Key.J); // Hammering the key skips no line.
            World.Run(seconds: 0.1f);
        }
        // Once the last line is gone the characters must be free again, or the fight couldn't
        // begin.
        Assert.Equal((false, false), (words.SceneObject.ActiveInHierarchy, RoomStatic.IsLockingCharactersAI()));
        Play(() => RoomStatic.status.isBattleEnded, longest: 200f);
        Assert.NotEqual(evening, World.RenderSettings.FogColor); // The wounded warden has darkened it.
        World.Run(seconds: 0.5f);
        Assert.Equal("Win", Self.GetCurrentStateName());
        Assert.Equal(
            "EveningSky",
            Part<RoomWinCamera>("WinCamera").Transform.Find("Eye")!.GetComponent<Camera>()!.Sky!.Name
        );
        Assert.True(World.Find("Again")!.ActiveInHierarchy);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void What_is_said_waits_behind_a_menu()
    {
        World.Run(seconds: 5f);
        bool isRead = false;
        LuaFunctionHelper.OpenGameTipUI!("MONSTER_8", 2f, () => isRead = true);
        RoomStatic.PauseForMenu(true);
        // Far longer than the 2 seconds that the tip lasts, so its time must stand still behind
        // the menu.
        World.Run(seconds: 10f);
        Assert.False(isRead);
        RoomStatic.PauseForMenu(false);
        // Half a second more than the tip needs, now that its time runs.
        World.Run(seconds: 2.5f);
        Assert.True(isRead);

        DialogueManager.showDialogueAction!("Warden", null);
        Label line = Part<Transform>("Dialogue").Find("Frame/Text")!.GetComponent<Label>()!;
        RoomStatic.PauseForMenu(true);
        World.Run(seconds: 10f);
        Assert.StartsWith("The gate is shut", line.Text);
        RoomStatic.PauseForMenu(false);
        // No key is pressed, so the dialogue goes on by itself, but only in the time after the
        // menu.
        World.Run(seconds: 7.5f);
        Assert.StartsWith("Then who", line.Text);
    }

    [Fact]
    public void Whoever_beats_the_wisps_at_once_hears_nothing_of_their_healer()
    {
        World.Run(seconds: 5f);
        // Starts the wisps directly, without the way and the fights before them.
        Part<RoomCommandBehavoir>("Wisps").SetActivated(true);
        WaitUntil(() => World.FindFirst<Monster>() != null);
        World.Run(seconds: 1f);
        // All fall in the same moment, so the stage moves on before the word about the healer is
        // due.
        foreach (Monster monster in World.FindAll<Monster>())
            monster.Kill(ignoreDeadState: false);
        Label tip = Part<Transform>("GUI").Find("Tip/Text")!.GetComponent<Label>()!;
        World.Run(seconds: 7f);
        // Shows that the stage has really gone on, so the missing word isn't due to a standstill.
        Assert.True(Part<RoomCommandHandler>("Last supper").isActivated);
        Assert.DoesNotContain("healer", tip.Text);
    }

    [Theory]
    [InlineData(-10.5f)]
    [InlineData(10.5f)]
    public void Nobody_gets_around_the_ambush(float edge)
    {
        World.Run(seconds: 5f);
        // First reaches the edge while still in front of the ambush, then runs along it. The two
        // edges lie 10.5 to the left and right of the middle.
        RunTo(new(edge, 0f, -8f), () => MathF.Abs(edge - Self.Transform.Position.x) < 1f, longest: 10f);
        Assert.Null(World.FindFirst<Monster>());
        RunTo(new(edge, 0f, 8f), () => World.FindFirst<Monster>() != null, longest: 10f);
    }

    [Fact]
    public void Nobody_strikes_before_the_wardens_film_even_if_a_menu_was_open()
    {
        World.Run(seconds: 5f);
        // Without the ambush the only monster that can appear is the warden.
        Part<RoomCommandBehavoir>("Ambush").SceneObject.SetActive(false);
        RoomCommandBehavoir entry = Part<RoomCommandBehavoir>("Warden");
        entry.activeDelay = 0;
        entry.SetActivated(true);
        WaitUntil(() => World.FindFirst<Monster>() != null);
        Monster warden = World.FindFirst<Monster>()!;
        // Puts the player 1.8 away from the warden, near enough for a blow to be possible at once.
        Self.transform3D.position = warden.transform3D.position - LVector3.forward * (LFloat)1.8f;
        RoomStatic.PauseForMenu(true);
        World.Run(seconds: 0.2f);
        RoomStatic.PauseForMenu(false);
        // The key stays pressed from before the film on, so a stroke would come through if
        // anything let it.
        World.Input.Press(Key.J);
        WaitUntil(() => World.FindFirst<RoomCamera>() != null);
        World.Run(seconds: 1f);
        // Neither has lost HP, so no blow has landed on either side.
        Assert.Equal((warden.maxHP, Self.maxHP), (warden.curHP, Self.curHP));
        Assert.InRange(warden.Transform.Forward.z, -1.01f, -0.99f); // He looks into the camera.
        WaitUntil(static () => !Self.IsAILocked);
    }

    /// <summary>Mist, warning and end have their times in different parts of the stage.</summary>
    [Fact]
    public void The_last_warning_comes_a_minute_before_the_mist_has_covered_the_square_and_ends_the_stage()
    {
        World.Run(seconds: 5f);
        // Counts the steps that the mist needs by really shrinking it to nothing, starting from
        // the frames already played. Divided by the steps in a second they give the end in whole
        // seconds: at 20 a second, 7510 steps would give 375.
        int steps = LockstepManager.Instance!.frameID;
        for (SurviveMode mist = Room.current!.surviveMode!; mist.circleLength > 0; steps++)
            mist.ShrinkCircle();
        int end = steps / LockstepManager.StepsPerSecond;
        List<string> said = [];
        // Takes the place of the real tips, so only their keys are collected, in order.
        LuaFunctionHelper.OpenGameTipUI = (tip, _, _) => said.Add(tip);
        // Each row has a time, all tips said until then and whether the stage is over. Tips pile
        // up, so "mist late" one second before the end means that nothing new was said.
        foreach (
            (int time, string tips, bool isOver) in ((int, string, bool)[])
                [
                    (end - 61, "mist", false),
                    (end - 60, "mist late", false),
                    (end - 1, "mist late", false),
                    (end, "mist late", true),
                ]
        )
        {
            RoomStatic.OnStageTimeChanged(time);
            World.Run(seconds: 0.1f);
            // The time stands on both sides only so that a failure shows which row it was.
            Assert.Equal((time, tips, isOver), (time, string.Join(' ', said), RoomStatic.status.isBattleEnded));
        }
    }

    [Fact]
    public void The_mist_bites_until_its_player_is_back()
    {
        World.Run(seconds: 5f);
        // Draws the circle so small that the player stands outside it.
        Room.current!.surviveMode!.circleLength = 5;
        World.Run(seconds: 2f);
        Assert.InRange(Self.curHP, 700, 899);
        Self.Kill(ignoreDeadState: false);
        WaitUntil(static () => !Self.isDead);
        World.Run(seconds: 2f);
        // The same range as before his fall: he came back with his HP restored, and the mist bites
        // again.
        Assert.InRange(Self.curHP, 700, 899);
        // Wide enough to cover him again. The short run before HP is read leaves room for a last
        // bite.
        Room.current.surviveMode.circleLength = 24;
        World.Run(seconds: 0.2f);
        int left = Self.curHP;
        World.Run(seconds: 2f);
        Assert.Equal(left, Self.curHP);
    }

    [Fact]
    public void The_mist_waits_while_the_warden_speaks()
    {
        World.Run(seconds: 5f);
        Room.current!.surviveMode!.circleLength = 5;
        World.Run(seconds: 1f);
        DialogueManager.ShowDialogue("Warden", record: false, null);
        // Lets the dialogue take hold before HP is read, so an earlier bite isn't counted.
        World.Run(seconds: 0.5f);
        int left = Self.curHP;
        World.Run(seconds: 4f);
        Assert.Equal(left, Self.curHP);
        DialogueManager.CloseDialogue("Warden");
        World.Run(seconds: 2f);
        // At least one bite follows once the dialogue is closed, so the mist had only waited.
        Assert.InRange(Self.curHP, left - 100, left - 1);
    }

    [Fact]
    public void A_menu_brings_the_mists_next_bite_no_nearer()
    {
        World.Run(seconds: 5f);
        Room.current!.surviveMode!.circleLength = 5;
        int last = AwaitBite();
        // Opens the menu at five moments after a bite, from 0 to 0.2 seconds, because a mistake
        // might show only at one of them.
        for (int stepsBefore = 0; stepsBefore < 5; stepsBefore++)
        {
            World.Run(seconds: 0.05f * stepsBefore);
            RoomStatic.PauseForMenu(true);
            World.Run(seconds: 0.1f);
            RoomStatic.PauseForMenu(false);
            int next = AwaitBite();
            // Bites come 10 frames apart, 11 at most with the menu between them. Fewer would mean
            // that the menu had brought the next one nearer.
            Assert.InRange(next - last, 10, 11);
            last = next;
        }

        // Reads HP anew at each call, so only a loss after the call counts, and returns the frame
        // in which it came.
        int AwaitBite()
        {
            int left = Self.curHP;
            WaitUntil(() => Self.curHP < left);
            return LockstepManager.Instance!.frameID;
        }
    }

    [Fact]
    public void Dust_rises_at_the_feet_of_who_bumps_against_the_closed_gate_and_settles()
    {
        // Calls the gate's effect with the player's collider, so he needn't run against it.
        Part<Gate>("Gate").GenerateEffect(Self.GetComponent<Collider>()!);
        World.Run(seconds: 0.1f);
        Assert.Equal(Self.Transform.Position, Assert.Single(Dust()).Transform.Position);
        World.Run(seconds: 3f);
        // The dust must have gone by itself after 3 seconds.
        Assert.Empty(Dust());

        IEnumerable<EffectSequencer> Dust() =>
            World.FindAll<EffectSequencer>().Where(static effect => effect.SceneObject.Name.StartsWith("FxDust"));
    }

    [Fact]
    public void Whoever_is_too_slow_may_try_again()
    {
        World.Run(seconds: 5f);
        // Announces the late time directly instead of playing through more than six minutes.
        RoomStatic.OnStageTimeChanged(375f);
        World.Run(seconds: 0.5f);
        Assert.True(RoomStatic.status.isBattleEnded);
        Assert.StartsWith("Too late", World.Find("Room/GUI/End/Text")!.GetComponent<Label>()!.Text);
        World.Click(World.FindFirst<UiCamera>()!.GetComponent<Camera>()!, World.Find("Again")!.Transform.Position);
        World.Run(seconds: 1f);
        Assert.False(RoomStatic.status.isBattleEnded);
        // The new attempt starts with full HP and without any monster from the last one.
        Assert.Equal((Self.maxHP, 0), (Self.curHP, World.FindAll<Monster>().Length));
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }
}
