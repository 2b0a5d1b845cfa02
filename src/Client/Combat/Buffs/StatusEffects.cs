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
    public StatusEffectRepository BuildRepository(SceneObject go, int flag) => new();

    /// <summary>Copies templates below a parent.</summary>
    public void InstantiateEffectPrefab(SceneObject?[] prefabs, Transform parent, List<SceneObject> instances) { }
}
