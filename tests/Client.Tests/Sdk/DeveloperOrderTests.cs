/*
 * Gives the orders of GMOrderManager in a running stage and looks at the battle some steps later.
 * An order takes effect only when the simulation steps, so a test has to call World.Run between
 * order and check. Orders given without a run between them wait together, and several tests do
 * this on purpose to see that none is lost or mixed up with another.
 */
using Engine;
using Lockstep.Math;

/// <summary>What the developers' panel changes in a battle. It happens in steps, so several clicks may wait.</summary>
public class DeveloperOrderTests() : StageTest("Glade")
{
    [Fact]
    public void Clicks_on_Robot_each_reverse_who_plays()
    {
        // The state carries over from row to row: two clicks cancel each other out and leave the
        // robot off, one turns it on, one more turns it off.
        foreach ((int clicks, bool isRobot) in ((int, bool)[])[(2, false), (1, true), (1, false)])
        {
            for (int i = 0; i < clicks; i++)
                GMOrderManager.ToggleSelfPlayerAI();
            World.Run(seconds: 0.3f);
            Assert.Equal(isRobot, Self.IsAIOn);
        }
    }

    [Fact]
    public void Only_known_monsters_come_each_with_its_own_level()
    {
        Monster[] before = FindMonsters();
        // Level 101 and monster 200001 do not exist, so the first two orders must bring nothing.
        // The other two wait for the same step and must keep levels 3 and 1 apart.
        GMOrderManager.SpawnMonster(1, 101);
        GMOrderManager.SpawnMonster(200001, 1);
        GMOrderManager.SpawnMonster(1, 3);
        GMOrderManager.SpawnMonster(2, 1);
        World.Run(seconds: 0.5f);
        // Sorted by ID and then level, so the order in which they appear does not matter.
        Assert.Equal(
            [(1, 3), (2, 1)],
            FindMonsters().Except(before).Select(static monster => (monster.monsterID, monster.GetLevel())).Order()
        );
    }

    [Fact]
    public void Monsters_come_inside_the_border_even_if_the_player_stands_at_it()
    {
        LVector3 middle = Self.transform3D.position;
        LVector3 way = LVector3.forward;
        // Walks forward one unit at a time until a wall lies between. If that is first so at 7,
        // the hero is put at 5, two units short of it.
        while (!KvCharacterMoveAgent.IsWallBetween(middle, middle + way, Self.bodyLRadius))
            way += LVector3.forward;
        Self.transform3D.position = middle + way - LVector3.forward * 2;
        Monster[] before = FindMonsters();
        // Repeated, since a single monster could land inside by luck.
        for (int i = 0; i < 10; i++)
        {
            GMOrderManager.SpawnMonster(1, 1);
            World.Run(seconds: 0.1f);
        }
        Monster[] come = [.. FindMonsters().Except(before)];
        Assert.Equal(10, come.Length);
        // Looks at where each monster began, because it may have walked since.
        Assert.DoesNotContain(
            come,
            monster =>
                KvCharacterMoveAgent.IsWallBetween(
                    Self.transform3D.position,
                    monster.initialPosition,
                    monster.bodyLRadius
                )
        );
    }

    [Fact]
    public void The_games_logic_stops_for_the_hidden_hero_as_well()
    {
        Player hero = Self;
        GMOrderManager.ShowSelfPlayer(false);
        World.Run(seconds: 0.1f);
        // Comes after the hero has been hidden, so the switch has to reach an object that is out
        // of sight.
        SceneSwitches.EnableGameLogic(false);
        World.Run(seconds: 0.1f);
        Assert.False(hero.Enabled);
    }

    /// <summary>
    /// Makes a new array at each call, so a list taken before the orders can be subtracted from a
    /// later one.
    /// </summary>
    private static Monster[] FindMonsters() => [.. RoomStatic.GetFightableCharacters().OfType<Monster>()];
}
