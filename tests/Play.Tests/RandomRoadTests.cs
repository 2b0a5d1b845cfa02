/// <summary>A sample of the roads that <c>tools/Battles</c> walks by the hundred.</summary>
public class RandomRoadTests
{
    [Fact]
    public void Two_players_share_one_fight_whatever_each_did_before_and_does_beside_it()
    {
        int steps = 0;
        List<string> faults = Battles.Roads.Walk(first: 1, count: 2, road => steps += road.ComparedSteps);
        Assert.Equal("", string.Join('\n', faults));
        Assert.InRange(steps, 2 * 400, int.MaxValue);
    }
}
