using Engine;

/// <summary>Makes copies before a battle needs them.</summary>
public static class PoolWarming
{
    /// <summary>
    /// Lets so many copies live for a moment, so that they find all they need. Their chance is forgotten with them: clients may
    /// make different numbers ready for the same battle.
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
