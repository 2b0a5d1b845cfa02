/*
 * Checks when the victory in the Glade is booked, when its result is shown, and what may no longer
 * change it. StageTest opens the stage; SkipToLastWave then kills wave after wave through
 * KillMonsters, which also adds up the coins to expect. The tests read the player's record through
 * Lua and the screen through IsShown. In between they let exact times pass, because victory is
 * booked well before the end screen appears.
 */
using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>When a stage is won or lost, and what happens around that.</summary>
public sealed class StageResultTests() : StageTest("Glade")
{
    /// <summary>
    /// Puts "return" in front, so it takes an expression, not a statement.
    /// </summary>
    private static T? Ask<T>(string expression) => LuaManager.Instance!.DoString<T>($"return {expression}", "test.lua");

    /// <summary>
    /// Comparing with true turns a missing entry, which is nil in Lua, into false.
    /// </summary>
    private static bool HasWon => Ask<bool>("require('Server').player().won.Glade == true");

    private static double Gold => Ask<double>("require('Server').player().gold");

    /// <summary>What the monsters had that were killed here.</summary>
    private int coins;

    /// <summary>
    /// A part that doesn't exist counts as not shown, and so does one whose parent is hidden.
    /// </summary>
    private bool IsShown(string part) => World.Find($"Room/GUI/{part}") is { ActiveInHierarchy: true };

    private void KillMonsters()
    {
        // The dead may still be in the scene; skipping them keeps their coins from being counted
        // twice.
        foreach (Monster monster in World.FindAll<Monster>().Where(static monster => !monster.isDead))
        {
            coins += monster.spawnInfo!.rewardData.rewardItemInfos.Count;
            monster.Kill(ignoreDeadState: false);
        }
    }

    private void SkipToLastWave()
    {
        var waves = World.FindFirst<WaveBehavior>()!;
        // Needs a monster as well as the number 5, since the number alone doesn't show that the
        // wave has appeared.
        Patience.Until(
            () => waves.Number == 5 && World.FindFirst<Monster>() != null,
            () =>
            {
                KillMonsters();
                World.Run(seconds: 0.1f);
            }
        );
    }

    [Fact]
    public void The_last_monsters_death_wins_whatever_happens_until_that_is_shown()
    {
        ScriptedStage stage = World.FindFirst<ScriptedStage>()!;
        // With a single life, the fall after the victory would cost the stage if it still counted.
        stage.lives = 1;
        SkipToLastWave();
        World.Run(seconds: 8f); // The golem's entrance.
        Assert.False(HasWon);
        KillMonsters();
        World.Run(seconds: 0.15f);
        // Victory and coins are booked within 0.15 seconds, while the battle itself hasn't ended
        // yet.
        Assert.Equal((true, coins, false), (HasWon, Gold, RoomStatic.status.isBattleEnded));
        // A treasure found after the victory still has to be added to the gold.
        LuaManager.Instance!.DoString("RewardManager.LuaRequestTreasureBoxReward(nil, 2)", "test.lua");
        double gold = Gold;
        Assert.True(gold > coins);
        Self.Kill(ignoreDeadState: false);
        World.Run(seconds: 2f);
        // 2.15 seconds after the last blow no life is lost and no result shown; a second later it
        // must be there.
        Assert.Equal((1, false), (stage.lives, IsShown("End")));
        World.Run(seconds: 1f);
        Assert.Equal((true, true, "Win"), (IsShown("End"), HasWon, Self.GetCurrentStateName()));
        Assert.Contains($"{gold}", World.Find("Room/GUI/End/Rewards")!.GetComponent<Label>()!.Text);
        // Showing the result must not pay the reward again.
        Assert.Equal(gold, Gold);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void A_menu_that_opens_at_the_last_blow_doesnt_hold_up_the_victory()
    {
        SkipToLastWave();
        World.Run(seconds: 8f);
        KillMonsters();
        // Time stops before any step has followed the deaths, yet the victory must be booked.
        Tarvex.LuaHelper.PauseForMenu(true);
        World.Run(seconds: 1f);
        Assert.Equal((0f, true), (World.Clock.TimeScale, HasWon));
        // The result waits for as long as the menu is open and comes only after it has closed.
        World.Run(seconds: 5f);
        Assert.False(IsShown("End"));
        Tarvex.LuaHelper.PauseForMenu(false);
        World.Run(seconds: 3f);
        Assert.Equal((true, "Win"), (IsShown("End"), Self.GetCurrentStateName()));
    }

    /// <summary>The step after which a menu stops time may be the one in which the last monster dies.</summary>
    [Theory]
    [InlineData("MessengerLuaHelper.Broadcast('ClearView', nil)")]
    [InlineData("require('GameMain') GameMain.OnApplicationQuit()")]
    public void Whoever_leaves_through_a_menu_that_opened_at_the_last_blow_has_won(string leave)
    {
        SkipToLastWave();
        World.Run(seconds: 8f);
        Tarvex.LuaHelper.PauseForMenu(true);
        // Kills at the end of a step, after the menu was asked for, so time stands still before
        // the victory is booked. Leaving has to book it.
        LockstepManager.Stepped += KillMonsters;
        World.Run(seconds: 1f);
        // The event is static; left attached, it would go on killing monsters in later tests.
        LockstepManager.Stepped -= KillMonsters;
        Assert.Equal((0f, false), (World.Clock.TimeScale, HasWon));
        LuaManager.Instance!.DoString(leave, "test.lua");
        Assert.Equal((true, coins), (HasWon, Gold));
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Whoever_falls_in_the_same_step_as_the_last_monster_has_lost()
    {
        World.FindFirst<ScriptedStage>()!.lives = 1;
        SkipToLastWave();
        // No step runs between the two deaths, so the next one finds both, and the defeat takes
        // precedence.
        KillMonsters();
        Self.Kill(ignoreDeadState: false);
        World.Run(seconds: 4f);
        Assert.Equal((true, false), (IsShown("End"), HasWon));
    }

    [Theory]
    [InlineData(0.3f)] // The film would begin now.
    [InlineData(1.2f)] // The screen darkens for it.
    [InlineData(3f)] // It runs.
    public void Nothing_of_the_fight_covers_a_lost_stages_result(float seconds)
    {
        SkipToLastWave();
        World.Run(seconds);
        RoomStatic.Fail();
        World.Run(seconds: 0.1f);
        Assert.True(IsShown("End"));
        // A film that already runs may go on, but none may start later. If it is gone at 1.5
        // seconds, one seen at 2 seconds fails.
        bool isFilmOver = false;
        for (float time = 0f; time < 12f; time += 0.5f)
        {
            World.Run(seconds: 0.5f);
            Assert.False(IsShown("Play"));
            // The tip may stay active as long as it is fully transparent.
            Assert.False(IsShown("Tip") && World.Find("Room/GUI/Tip")!.GetComponent<Widget>() is { Alpha: > 0f });
            bool isFilm = World.FindFirst<RoomCamera>() != null;
            Assert.False(isFilm && isFilmOver);
            isFilmOver |= !isFilm;
        }
        Assert.True(isFilmOver);
        // Even a dialogue that is asked for after the defeat must stay hidden.
        DialogueManager.ShowDialogue("Warden", record: false, null);
        Assert.False(IsShown("Dialogue"));
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Theory]
    [InlineData("MessengerLuaHelper.Broadcast('ClearView', nil)")]
    [InlineData("require('GameMain') GameMain.OnApplicationQuit()")]
    public void Whoever_leaves_keeps_the_coins_that_he_has_found(string leave)
    {
        LuaManager.Instance!.DoString("for i = 1, 3 do RewardManager.LuaRequestPickingReward() end", "test.lua");
        LuaManager.Instance.DoString(leave, "test.lua");
        Assert.Equal(3d, Gold);
        // Leaving a second time must not pay the three coins again.
        LuaManager.Instance.DoString(leave, "test.lua");
        Assert.Equal(3d, Gold);
    }
}
