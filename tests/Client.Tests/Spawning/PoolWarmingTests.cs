/*
 * Checks that filling a pool ahead of use leaves the seed and draw count of SimulationRandom
 * alone, while a real spawn runs the listener, which draws one number.
 */
using Engine;

public class PoolWarmingTests : WorldTest
{
    private class Gambler : Component, ISpawnListener
    {
        public void OnSpawned(SpawnPool pool) => SimulationRandom.Value();

        public void OnDespawned(SpawnPool? pool) { }
    }

    [Fact]
    public void How_many_copies_a_client_makes_ready_changes_nobodys_luck()
    {
        var template = new SceneObject("Gambler");
        template.AddComponent<Gambler>();
        SpawnPool pool = new SceneObject("Pool").AddComponent<SpawnPool>();
        SimulationRandom.Reset();
        // Moves the generator off its state after Reset, so a Warm that merely reset it would fail
        // too.
        SimulationRandom.Value();
        (ulong seed, int draws) = (SimulationRandom.Seed, SimulationRandom.Draws);

        pool.Warm(template, 3);
        Assert.Equal((seed, draws), (SimulationRandom.Seed, SimulationRandom.Draws));

        pool.Spawn(template, default, Quaternion.Identity);
        Assert.Equal(draws + 1, SimulationRandom.Draws);
    }
}
