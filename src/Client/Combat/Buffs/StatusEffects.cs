/*
 * Holds the effect templates and builds a character's repository from copies of them.
 * BuildRepository copies the sets that the flag names below the object, collects the copies in one
 * list and hands it to StatusEffectRepository.Build. The order of the sets matters: the repository
 * keeps the first effect of a name, so a common effect wins over a player effect of the same name.
 */
using Engine;

/// <summary>The templates of all status effects, in sets.</summary>
public class StatusEffects : ComponentSingleton<StatusEffects>
{
    public SceneObject[] commonEffectPrefabs = [];
    public SceneObject[] playerEffectPrefabs = [];
    public SceneObject[] puppetEffectPrefabs = [];
    public SceneObject[] stagerandomEffectPrefabs = [];

    /// <summary>Gives an object its own instances of some sets.</summary>
    /// <param name="flag">See <see cref="StatusEffectRepositoryFlag"/>.</param>
    public StatusEffectRepository BuildRepository(SceneObject go, int flag)
    {
        List<SceneObject> effectInstances = [];
        var sets = (StatusEffectRepositoryFlag)flag;
        if (sets.HasFlag(StatusEffectRepositoryFlag.Common))
            InstantiateEffectPrefab(commonEffectPrefabs, go.Transform, effectInstances);
        if (sets.HasFlag(StatusEffectRepositoryFlag.Player))
            InstantiateEffectPrefab(playerEffectPrefabs, go.Transform, effectInstances);
        // StageRandom has the same value as Puppet, so this one test covers both sets. A flag of 5
        // copies the common, puppet and stage sets, but not the player set.
        if (sets.HasFlag(StatusEffectRepositoryFlag.Puppet))
        {
            InstantiateEffectPrefab(puppetEffectPrefabs, go.Transform, effectInstances);
            InstantiateEffectPrefab(stagerandomEffectPrefabs, go.Transform, effectInstances);
        }
        var repository = new StatusEffectRepository();
        repository.Build(effectInstances);
        return repository;
    }

    /// <summary>Copies templates below a parent.</summary>
    public void InstantiateEffectPrefab(SceneObject?[] prefabs, Transform parent, List<SceneObject> instances)
    {
        foreach (SceneObject? prefab in prefabs)
        {
            if (prefab.IsAlive())
                instances.Add(prefab.Copy(parent.Position, parent.Rotation, parent));
        }
    }
}
