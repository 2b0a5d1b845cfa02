/*
 * Plays the third stage in three ways: step by step with its commands checked, as an ordinary
 * player with each hero, and beside a single puffball. The stage is told apart by the names of its
 * scene objects, which Part and Command look up. Game time only passes through World.Run or the
 * helpers that play for the hero, so each check depends on the seconds run before it.
 */
using Engine;
using KvPackSystem;
using Lockstep.Math;

/// <summary>The third stage.</summary>
public sealed class LongNightTests() : StageTest("LongNight")
{
    /// <summary>
    /// A misspelt or missing name shows up as an exception where the result is used.
    /// </summary>
    private static SceneObject Part(string name) => RoomStatic.FindSceneObject(name)!;

    private static RoomCommandHandler Command(string name) => Part(name).GetComponent<RoomCommandHandler>()!;

    private string Aim => World.Find("Room/GUI/Play/Aim/Text")!.GetComponent<Label>()!.Text;

    [Fact]
    public void Three_fires_and_an_hour_later_the_sun_rises()
    {
        World.Run(seconds: 5f);
        Assert.Equal("Light the watch fires in the west, north and east", Aim);
        Assert.False(RoomStatic.status.mapIndicatorEnabled); // Arrows to the fires show the way instead.
        // East comes last here, which the expected aim below relies on: the text changes only when
        // the third fire is lit.
        foreach (string side in (string[])["North", "West", "East"])
        {
            Assert.False(Command(side).isActivated);
            Transform fire = Part($"{side} fire").Transform;
            // Puts him 1.5 units in front of the fire, near enough to light it without a key.
            Self.transform3D.position = (fire.Position + new Vector3(0f, 0f, -1.5f)).ToLVector3();
            World.Run(seconds: 1f);
            Assert.True(fire.Find("Flames")!.SceneObject.ActiveSelf);
            Assert.Equal(
                side == "East"
                    ? "Defeat the watchers of the fires"
                    : "Light the watch fires in the west, north and east",
                Aim
            );
            foreach (Monster watcher in World.FindAll<Monster>())
            {
                // Puffballs are left alive, and the command must finish in spite of them.
                if (!watcher.SceneObject.Name.Contains("Puffball"))
                    watcher.Kill(ignoreDeadState: false);
            }
            World.Run(seconds: 1f);
            Assert.True(Command(side).isFinished);
            Assert.False(fire.Find("Flames/FireFlare")!.SceneObject.ActiveInHierarchy);
        }
        World.Run(seconds: 1f);
        Assert.True(Command("Hour 1").isActivated);
        Assert.StartsWith("Hold out until the sun rises", Aim);
        Assert.True(RoomStatic.status.mapIndicatorEnabled);

        // The last hour ends by its time, even if monsters are left.
        HashSet<string> captainsStates = [];
        // Counts the game time until morning in halves of a second, and fails once more than 105
        // seconds have gone by. The captains' states are sampled at each turn, since a block is
        // over quickly.
        for (float time = 0f; !Part("Morning").ActiveSelf; time += 0.5f)
        {
            Assert.InRange(time, 0f, 105f);
            captainsStates.UnionWith(
                World
                    .FindAll<Monster>()
                    .Where(static monster => monster.SceneObject.Name.Contains("Captain"))
                    .Select(static monster => monster.GetCurrentStateName())
            );
            // He only stands there, so without new health he could fall before the sun rises.
            Self.curHP = Self.maxHP;
            World.Run(seconds: 0.5f);
        }
        Assert.Contains("Block", captainsStates);
        Assert.DoesNotContain("Enter", captainsStates); // Its camera shows a place in the ruins.
        World.Run(seconds: 7f);
        // Monsters that outlived the last hour must be dead once the morning has come.
        Assert.DoesNotContain(World.FindAll<Monster>(), static monster => !monster.isDead);
        Assert.True(RoomStatic.status.isBattleEnded);
        Assert.Equal("Win", Self.GetCurrentStateName());
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Theory]
    [InlineData("Knight")]
    [InlineData("Mage")]
    [InlineData("Ranger")]
    public void An_ordinary_player_sees_the_sun_rise(string hero)
    {
        // The hero is set before PlayAgain, so that the restarted stage begins with him.
        LuaManager.Instance!.DoString($"require('Server').player().hero = '{hero}'", "test.lua");
        World.FindFirst<ScriptedStage>()!.PlayAgain();
        World.Run(seconds: 5f);
        World.FindFirst<ScriptedStage>()!.lives = 9; // The first try may fail.
        foreach (string side in (string[])["West", "North", "East"])
        {
            // The way to a fire and the fight there have limits of their own, so a failure tells
            // which of the two got stuck.
            RunTo(Part($"{side} fire").Transform.Position, () => Command(side).isActivated, longest: 30f);
            Play(() => Command(side).isFinished, longest: 120f);
        }
        Play(static () => RoomStatic.status.isBattleEnded, longest: 120f);
        World.Run(seconds: 0.5f);
        Assert.Equal("Win", Self.GetCurrentStateName());
    }

    [Fact]
    public void A_puffball_bursts_only_when_it_is_struck()
    {
        World.Run(seconds: 5f);
        Monster puffball = World.FindFirst<Monster>()!;
        Self.transform3D.position = puffball.transform3D.position + new LVector3(0, 0, -1);
        // Four seconds right beside it without a blow must cost him nothing.
        World.Run(seconds: 4f);
        Assert.Equal(Self.maxHP, Self.curHP);
        // He is put beside it again, as either of them may have moved in the meantime.
        Self.transform3D.position = puffball.transform3D.position + new LVector3(0, 0, -1);
        World.Tap(Key.J);
        World.Run(seconds: 2.2f);
        // The burst must hurt him but not kill him: at least 1 point is left and at least 1 is
        // lost.
        Assert.InRange(Self.curHP, 1, Self.maxHP - 1);
    }
}
