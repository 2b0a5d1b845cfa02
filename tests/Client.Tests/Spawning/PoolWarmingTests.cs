using Engine;

public class PoolWarmingTests : WorldTest
{
    private class Gambler : Component, ISpawnListener
    {
        public void OnSpawned(SpawnPool pool) => UtilEx.RandomValue();

        public void OnDespawned(SpawnPool pool) { }
    }

    [Fact]
    public void How_many_copies_a_client_makes_ready_changes_nobodys_luck()
    {
        var template = new SceneObject("Gambler");
        template.AddComponent<Gambler>();
        SpawnPool pool = new SceneObject("Pool").AddComponent<SpawnPool>();
        UtilEx.ResetRandom();
        UtilEx.RandomValue();
        (ulong seed, int draws) = (UtilEx.intSeed, UtilEx.rndCalls);

        pool.Warm(template, 3);
        Assert.Equal((seed, draws), (UtilEx.intSeed, UtilEx.rndCalls));

        pool.Spawn(template, default, Quaternion.Identity);
        Assert.Equal(draws + 1, UtilEx.rndCalls);
    }
}
