using Engine;
using KvPackSystem;
using Lockstep.Collision;
using Lockstep.Math;
using Lua;

// Characters that the scripts make, for a battle or for a panel.
public static partial class CharacterHelper
{
    /// <summary>Makes a character in the room's scene.</summary>
    /// <param name="func">Gets the character, or null if there is no such template.</param>
    public static void CreateCharacter(string templateName, Action<SceneObject?>? func) =>
        LoadTemplate(
            templateName,
            template =>
            {
                SceneObject? made = template?.Copy();
                if (made != null)
                    RoomStatic.AttachToScene(made);
                func?.Invoke(made);
            }
        );

    /// <summary>Makes a figure for a panel, without AI and movement.</summary>
    /// <param name="scaleMode">An <see cref="AttachScaleMode"/>.</param>
    /// <param name="callback">Gets the figure, or null if the template is missing or the parent is gone.</param>
    public static void CreateUIAvatar(
        Transform? parent,
        string templateName,
        int scaleMode,
        Action<SceneObject?>? callback
    ) =>
        LoadTemplate(
            templateName,
            template =>
                callback?.Invoke(
                    template != null && parent.IsAlive()
                        ? MakeAvatar(template, parent, (AttachScaleMode)scaleMode)
                        : null
                )
        );

    /// <summary>Loads a template in advance.</summary>
    public static void PreloadUIAvatar(string templateName, Action? callback)
    {
        if (string.IsNullOrEmpty(templateName))
            Guard.Tell(callback);
        else
            ResourceManager.Instance.LoadCharacter(templateName, (SceneObject? _) => callback?.Invoke());
    }

    public static void SetUIAvatarGray(SceneObject? avatar, bool gray)
    {
        if (avatar.IsAlive())
            avatar.ForEachMaterial(material => material.SetKeyword("_GRAY", gray));
    }

    /// <summary>
    /// Turns a character that scripts created into a monster of the room. No spawner is told of its death.
    /// </summary>
    public static void SpawnMonster(SceneObject? character, TableHandle data)
    {
        if (!character.IsAlive() || MonsterSpawner.FindMonster(character) is not { } monster)
            return;
        var info = new MonsterSpawnInfo();
        info.From(data);
        FightableCharacter fighter = monster.GetCharacter();
        fighter.initialPosition = character.Transform.Position.ToLVector3();
        // The room may already list it by its former name and id.
        RoomStatic.RemoveCharacter(fighter);
        monster.Init(null, info, info.bonusInfo);
        character.Name += info.networkID;
        RoomStatic.AddCharacter(fighter);
        if (character.GetComponent<KvColliderProxy>() is { } body)
            KvPhysicsManager.instance.AddCollider(body);
        Messenger.Broadcast(MessengerEvents.ON_MONSTER_SPAWNED_WITH_FACTION, info.faction);
    }

    public static void DestroyCharacter(string name)
    {
        if (RoomStatic.GetCharacter(name) is not { } character)
            return;
        RoomStatic.RemoveCharacter(character);
        character.Release();
    }

    public static void CreateFactionEffect(int playerID) => RoomStatic.GetPlayer(playerID)?.CreateFactionEffect();

    /// <summary>Puts a character on the ground of the room again.</summary>
    public static void InitController(string objName) =>
        RoomStatic.FindSceneObject(objName)?.GetComponent<KvCharacterMoveAgent>()?.DoInit();

    /// <summary>A template that is missing is logged; the callback comes in any case.</summary>
    private static void LoadTemplate(string name, Action<SceneObject?> use)
    {
        if (string.IsNullOrEmpty(name))
            Use(null);
        else
            ResourceManager.Instance.LoadCharacter(name, Use);

        void Use(SceneObject? template)
        {
            if (!template.IsAlive())
                Log.Error($"No prefab is found of name [{name}]");
            Guard.Tell(use, template.OrNone());
        }
    }

    private static SceneObject MakeAvatar(SceneObject template, Transform parent, AttachScaleMode scaleMode)
    {
        // The copy is created inactive, so that these settings apply before its components start.
        var cradle = new SceneObject("Cradle");
        cradle.SetActive(false);
        SceneObject avatar = template.Copy(cradle.Transform);
        avatar.GetComponent<LegacyAnimationCallback>()?.ignoreTransTime = true;
        avatar.GetComponent<ClipPlayer>()?.PlayAutomatically = true;
        avatar.GetComponent<ExternalAILoader>()?.autoLoad = false;
        avatar.DisableCompoenent<SubordinateLoader>();
        avatar.DisableCompoenent<CharacterMoveAgent>();

        avatar.Transform.AttachToParent(parent, scaleMode);
        cradle.Destroy();
        avatar.Name = SceneObjects.RemoveClonePostfix(avatar.Name);
        avatar.SetLayerIncludeChildren(parent.SceneObject.Layer);
        avatar.GetComponent<ClipPlayer>()?.Play();
        foreach (Renderer renderer in avatar.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            foreach (Material? material in renderer.Materials)
                material.OrNone()?.SetKeyword("_NOSHADOW", true);
        }
        return avatar;
    }
}
