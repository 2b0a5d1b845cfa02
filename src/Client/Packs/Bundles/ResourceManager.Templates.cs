using Engine;

namespace KvPackSystem;

// Templates by their kind, and the resources behind them for those who want to hold these.
public partial class ResourceManager
{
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
    public Resource? LoadGlobalEffect(string name, Action<SceneObject?>? callback) => LoadEffect(name, callback);
}
