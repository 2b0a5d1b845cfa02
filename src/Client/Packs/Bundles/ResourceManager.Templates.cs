using Engine;

namespace KvPackSystem;

// Loading templates by kind. The overloads with a Resource are for callers that keep a reference to it.
public partial class ResourceManager
{
    private readonly TemplateCache templates = new();

    /// <summary>Templates that stay cached when the scene changes.</summary>
    private readonly TemplateCache globalTemplates = new();

    /// <summary>
    /// Gets the template itself, not a copy. The simulation pauses while it has to be loaded, except for pictures: a fight
    /// doesn't need those of a panel that opens over it.
    /// </summary>
    /// <returns>Null if the template was cached, and the callback therefore called already.</returns>
    public Resource? LoadResourceGameObject(string name, ResourceType type, Action<SceneObject?>? callback)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if ((globalTemplates.Find(type, name) ?? templates.Find(type, name)) is not { } known)
            return LoadTemplate(name, type, callback);
        Guard.Tell(callback, known);
        return null;
    }

    public Resource? LoadCommon(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.Common, callback);

    public Resource? LoadAtlas(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.Atlas, callback);

    public Resource? LoadUITexture(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.UITexture, callback);

    public Resource? LoadCharacter(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.Character, callback);

    public Resource? LoadCharacter(string name, Action<Resource>? callback) =>
        LoadResource(name, ResourceType.Character, callback);

    public Resource? LoadReward(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.Reward, callback);

    public Resource? LoadReward(string name, Action<Resource>? callback) =>
        LoadResource(name, ResourceType.Reward, callback);

    public Resource? LoadEquipment(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.Equipment, callback);

    public Resource? LoadEquipment(string name, Action<Resource>? callback) =>
        LoadResource(name, ResourceType.Equipment, callback);

    /// <summary>An AI that comes with a weapon.</summary>
    public Resource? LoadWeaponAI(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.WeaponAI, callback);

    public Resource? LoadWeaponAI(string name, Action<Resource>? callback) =>
        LoadResource(name, ResourceType.WeaponAI, callback);

    public Resource? LoadAnimation(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.Animation, callback);

    public Resource? LoadAnimation(string name, Action<Resource>? callback) =>
        LoadResource(name, ResourceType.Animation, callback);

    public Resource? LoadRobotAI(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.RobotAI, callback);

    public Resource? LoadTreasureBox(string name, Action<Resource>? callback) =>
        LoadResource(name, ResourceType.TreasureBox, callback);

    public Resource? LoadEffect(string name, Action<SceneObject?>? callback) =>
        LoadResourceGameObject(name, ResourceType.Effect, callback);

    /// <summary>An effect that stays loaded when the scene changes.</summary>
    public Resource? LoadGlobalEffect(string name, Action<SceneObject?>? callback) =>
        LoadEffect(
            name,
            template =>
            {
                globalTemplates.Add(ResourceType.Effect, name, template);
                callback?.Invoke(template);
            }
        );

    private Resource? LoadTemplate(string name, ResourceType type, Action<SceneObject?>? callback)
    {
        bool isPicture = type is ResourceType.Atlas or ResourceType.UITexture;
        SimulationPause? pause = isPicture ? null : new();
        return LoadResource(
            name,
            type,
            resource =>
            {
                pause?.Dispose();
                var template = resource.mainObject as SceneObject;
                templates.Add(type, name, template);
                callback?.Invoke(template);
            }
        );
    }
}
