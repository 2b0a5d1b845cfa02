/*
 * Builds one Conductor and three numbered Hoppers from templates and records, second by second,
 * who is off the ground.
 */
using Engine;

/// <summary>The dancers of the scene "Timers".</summary>
public class DanceTests : WorldTest
{
    [Fact]
    public void All_hop_in_turn_and_together_when_a_round_begins()
    {
        World.Types.Add(typeof(Conductor).Assembly);
        Template.Read(World, """{ "components": { "Conductor": { "periodMs": 1000, "memberCount": 3 } } }""").Copy();
        SceneObject[] ring =
        [
            .. Enumerable
                .Range(0, 3)
                .Select(i => Template.Read(World, $$"""{ "components": { "Hopper": { "number": {{i}} } } }""").Copy()),
        ];

        var inTheAir = new List<string>();
        for (int second = 0; second < 5; second++)
        {
            // The picture is taken before the ten steps of 0.1 s, so entry n shows the state after
            // n periods of 1000 ms. At 0 all stand, at 1 to 3 numbers 0 to 2 hop in turn, and at 4
            // a new round lifts all three.
            inTheAir.Add(string.Concat(ring.Select(item => item.Transform.Position.y > 0.1f ? "^" : "_")));
            for (int i = 0; i < 10; i++)
                World.Step(0.1f);
        }
        Assert.Equal(["___", "^__", "_^_", "__^", "^^^"], inTheAir);
    }
}
