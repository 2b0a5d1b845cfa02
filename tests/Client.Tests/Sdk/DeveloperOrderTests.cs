using Engine;

/// <summary>What the developers' panel changes in a battle. It happens in steps, so several clicks may wait.</summary>
public class DeveloperOrderTests() : StageTest("Glade")
{
    [Fact]
    public void Clicks_on_Robot_each_reverse_who_plays()
    {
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
        GMOrderManager.SpawnMonster(1, 101);
        GMOrderManager.SpawnMonster(200001, 1);
        GMOrderManager.SpawnMonster(1, 3);
        GMOrderManager.SpawnMonster(2, 1);
        World.Run(seconds: 0.5f);
        Assert.Equal(
            [(1, 3), (2, 1)],
            FindMonsters().Except(before).Select(static monster => (monster.monsterID, monster.GetLevel())).Order()
        );
    }

    private static Monster[] FindMonsters() => [.. RoomStatic.GetFightableCharacters().OfType<Monster>()];
}
