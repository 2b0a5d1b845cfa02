using Engine;

/// <summary>Creates copies for a pool before a battle needs them.</summary>
public static class PoolWarming
{
    /// <summary>
    /// Spawns this many copies and returns them to the pool, so that they load all they need. Resets the simulation's
    /// random numbers afterwards, since clients may prepare different numbers of copies for the same battle.
    /// </summary>
    public static void Warm(this SpawnPool pool, SceneObject template, int count, Action<SceneObject>? prepare = null)
    {
        (ulong, int) before = (SimulationRandom.Seed, SimulationRandom.Draws);
        var copies = new SceneObject?[Math.Max(0, count)];
        for (int i = 0; i < copies.Length; i++)
        {
            copies[i] = pool.Spawn(template, default, Quaternion.Identity);
            if (copies[i] is { } copy)
                prepare?.Invoke(copy);
        }
        Array.ForEach(copies, copy => pool.Despawn(copy));
        SimulationRandom.ReturnTo(before);
    }
}
