/// <summary>A sample of what <c>tools/Battles</c> plays by the thousand.</summary>
public class RandomBattleTests
{
    [Fact]
    public async Task Two_processes_see_the_same_battles()
    {
        var comparison = new Battles.Comparison(first: 1, count: 4);
        await comparison.Run();
        Assert.Equal("", string.Join('\n', comparison.Faults));
        Assert.Equal(4, comparison.Clean);
        Assert.InRange(comparison.ComparedSteps, 4 * 20, int.MaxValue);
    }
}
