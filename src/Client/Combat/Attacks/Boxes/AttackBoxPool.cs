using Engine;

/// <summary>The room's attack boxes.</summary>
public class AttackBoxPool : Singleton<AttackBoxPool>
{
    public const int PRELOAD_COUNT = 50;

    // Closed boxes wait in these stacks, not in the spawn pool: despawning and spawning them for each attack would cost
    // more than the blow itself.
    private readonly Stack<SceneObject> cubes = new();
    private readonly Stack<SceneObject> spheres = new();
    private readonly Dictionary<SceneObject, Stack<SceneObject>> homes = [];

    private SpawnPool? pool;

    private static GameGlobalSettings.CharacterOptions? Options => GameGlobalSettings.Instance?.characterOptions;

    public void Init(SpawnPool pool)
    {
        this.pool = pool;
        Preload(Options?.attackBoxCube, "cube");
        Preload(Options?.attackBoxSphere, "sphere");
    }

    public void Uninit()
    {
        pool.OrNone()?.DespawnAll();
        pool = null;
        cubes.Clear();
        spheres.Clear();
        homes.Clear();
    }

    /// <summary>A box for a blow; null outside a battle.</summary>
    public SceneObject? SpawnAttackBoxCube() => Take(cubes, Options?.attackBoxCube);

    /// <inheritdoc cref="SpawnAttackBoxCube"/>
    public SceneObject? SpawnAttackBoxSphere() => Take(spheres, Options?.attackBoxSphere);

    public void UnspawnAttackBox(SceneObject? instance)
    {
        // The box may have been destroyed or despawned together with its attacker.
        if (!pool.IsAlive() || !pool.IsSpawned(instance))
            return;
        instance!.SetActive(false);
        instance.Transform.SetParent(pool.Transform, keepWorldPose: false);
        homes[instance].Push(instance);
    }

    private SceneObject? Take(Stack<SceneObject> rested, SceneObject? template)
    {
        if (!pool.IsAlive())
            return null;
        while (rested.TryPop(out SceneObject? box))
        {
            if (pool.IsSpawned(box))
                return box;
        }
        SceneObject? added = pool.Spawn(template, Vector3.Zero, Quaternion.Identity);
        if (added != null)
            homes[added] = rested;
        return added;
    }

    private void Preload(SceneObject? template, string shape)
    {
        if (template.IsAlive())
            pool!.Preload(template, PRELOAD_COUNT);
        else
            Log.Warning($"Failed to create attack box {shape} pool");
    }
}
