using Engine;

/// <summary>A projectile that a character launched, with a state machine of its own.</summary>
public class Projectile : GameplayObject
{
    /// <summary>Fills the pool with copies of the projectiles that its first flight states launch.</summary>
    public void PreloadStateProjectilePrefab()
    {
        if (World.Current.Pools.Find(PoolKey.PROJECTILE) is not { } pool)
            return;
        int count = GameGlobalSettings.Instance?.resourceOptions.maxAmountToPreloadPerProjectileType ?? 0;
        foreach (BaseState state in FindStates())
        {
            if (state is not ProjectileState flight)
                return;
            foreach (BatchProjectileInfoByTime batch in flight.batchProjectiles)
            {
                if (batch.projectile.IsAlive())
                    pool.Warm(batch.projectile, count);
            }
        }
    }

    /// <summary>Adds the names of all effects that it may need, and those that it launches.</summary>
    public void CollectPreloadFXInfos(HashSet<string> preloadFXInfos) => CollectPreloadFXInfos(preloadFXInfos, []);

    /// <param name="seen">The projectiles that were visited, since one may launch others of its kind.</param>
    private void CollectPreloadFXInfos(HashSet<string> preloadFXInfos, HashSet<Projectile> seen)
    {
        if (!seen.Add(this))
            return;
        foreach (BaseState state in FindStates())
        {
            CharacterUtils.PreloadBaseFXs(preloadFXInfos, (state as ProjectileBaseState)?.projectileFXs);
            if (state is not ProjectileState flight)
                continue;
            foreach (BatchProjectileInfoByTime batch in flight.batchProjectiles)
                batch.projectile.OrNone()?.GetComponent<Projectile>()?.CollectPreloadFXInfos(preloadFXInfos, seen);
            foreach (ProjectileAttackInfo attack in flight.attackInfos)
                CharacterUtils.PreloadHitOnFXs(preloadFXInfos, attack.hitOnEffectProvider);
        }
    }

    /// <summary>Works on templates as well.</summary>
    private BaseState[] FindStates()
    {
        if (GetComponent<Vantrels>() is not { } machine)
            return [];
        machine.FindStates();
        return machine.states;
    }
}
