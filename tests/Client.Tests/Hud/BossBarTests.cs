/*
 * Checks that the boss panel divides the HP into nearly equal layers, by setting the HP directly,
 * stepping the world and reading two labels.
 */
using Engine;

/// <summary>The panel of the boss in a fight, whose HP are shown in layers.</summary>
public sealed class BossBarTests() : StageTest("Glade")
{
    /// <summary>
    /// 1700 HP make 9 layers of 189 less 1, so the top one has 188 and the 1512 below are 8 x 189.
    /// A single layer has no count.
    /// </summary>
    [Theory]
    [InlineData(1700, "188 / 188 x9", "189 / 189 x8")]
    [InlineData(1800, "200 / 200 x9", "200 / 200 x8")]
    [InlineData(150, "150 / 150 ", "")]
    public void All_layers_are_equal(int maxHP, string whole, string next)
    {
        const int golem = 3;
        var boss = (Monster)new EveryFighter(World).Bring(golem);
        boss.isBoss = true;
        boss.LockCharacterAI(true);
        Assert.Equal(whole, Show(maxHP));
        // Taking off the top layer leaves the HP at which the next full one shows.
        int below = maxHP - int.Parse(whole.Split(' ')[0]);
        if (below > 0)
            Assert.Equal(next, Show(below));

        string Show(int hp)
        {
            (boss.maxHP, boss.curHP) = (maxHP, hp);
            World.Step();
            Transform bar = World.Find("Boss")!.Transform.Find("Panel/HP")!;
            return $"{TextOf("Label")} {TextOf("Amount")}";

            string TextOf(string name) => bar.Find(name)!.GetComponent<Label>()!.Text;
        }
    }
}
