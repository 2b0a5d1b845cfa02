using Engine;
using Lockstep;

// Access to the scene's objects by name.
public abstract partial class BaseRoom
{
    public Transform GetSceneRoot() => sceneRoot;

    public SceneObject? FindSceneObject(string? name, bool activeOnly) =>
        string.IsNullOrEmpty(name) ? null : SceneObjects.FindChild(sceneRoot.SceneObject, name, activeOnly);

    public void FindSceneObjects(IEnumerable<string> objectNames, List<SceneObject> objects, bool activeOnly) =>
        objects.AddRange(objectNames.Select(name => FindSceneObject(name, activeOnly)).OfType<SceneObject>());

    /// <summary>Moves an object below the named parent, which is created if the scene has none.</summary>
    public void AttachToScene(SceneObject go, string? parentName)
    {
        Transform parent = sceneRoot;
        if (!string.IsNullOrEmpty(parentName))
            parent = (FindSceneObject(parentName, activeOnly: false) ?? AddRoomObject(parentName)).Transform;
        go.Transform.SetParent(parent);
    }

    public SceneObject AddRoomObject(string name)
    {
        var added = new SceneObject(name);
        added.Transform.AttachToParent(sceneRoot);
        return added;
    }

    public void AddGrass(CloakGrass grass)
    {
        SimulatedState.Touch("A member");
        grasses.Add(grass);
    }

    public List<CloakGrass> GetGrasses() => grasses;

    public Transform? GetGrassTarget(string transName) =>
        grasses.Find(grass => grass.SceneObject.Name == transName)?.Transform;

    /// <summary>Marks all characters by faction, if the scene's settings enable that.</summary>
    public void InitCreaturesFactionEffect()
    {
        if (GameGlobalSettings.Instance?.characterOptions.factionEffects.enableFactionEffect != true)
            return;
        foreach (Character character in Roster.Characters.Values.Where(character => character.IsAlive()))
            character.CreateFactionEffect();
    }

    public List<GameplayObject> GetProjectileObject() => Projectiles.All;

    public void AddProjectileObject(GameplayObject? gameplayGO) => Projectiles.Add(gameplayGO);

    /// <summary>Removes a projectile from the list, even after it was destroyed.</summary>
    public void RemoveProjectileObject(GameplayObject? gameplayGO) => Projectiles.Remove(gameplayGO);

    public void DestoryProjectileReal(SceneObject? reObject) => Projectiles.Destroy(reObject);
}
