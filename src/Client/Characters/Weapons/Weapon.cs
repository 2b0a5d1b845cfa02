using Engine;

/// <summary>A weapon. Its type decides which AIs, and so which moves, its owner gets.</summary>
public class Weapon : Component
{
    /// <summary>The role whose skills come with weapons.</summary>
    private const int SkillRole = 1;

    public WeaponType weaponType;

    /// <summary>The template for the other hand.</summary>
    public SceneObject? secondaryPrefab;

    /// <summary>Clips that replace those of the weapon's main AI.</summary>
    public AnimOverrideInfo[] animOverrideInfos = [];

    /// <summary>The AIs for the battle or for the lobby, depending on where the weapon is now.</summary>
    public GameGlobalSettings.AISet GetAISet()
    {
        GameGlobalSettings.WeaponAIOptions options = GameGlobalSettings.Instance?.weaponAIOptions ?? new();
        return RoomStatic.IsInBattleRoom() ? options.battleAI : options.lobbyAI;
    }

    public GameGlobalSettings.AIInfo? GetMainAI() =>
        Array.Find(GetAISet().mainAIs, info => info.weaponType == weaponType);

    /// <summary>The AIs for this type of weapon and those for any.</summary>
    public IEnumerable<GameGlobalSettings.AIInfo> GetCommonAIs()
    {
        foreach (GameGlobalSettings.AIInfo info in GetAISet().commonAIs)
        {
            if (info.weaponType == weaponType || info.weaponType == WeaponType.None)
                yield return info;
        }
    }

    public IEnumerable<GameGlobalSettings.AIInfo> GetRoleSkillAIs()
    {
        foreach (GameGlobalSettings.AIRoleSkillInfo role in GetAISet().roleSkillAIs)
        {
            if (role.roleID != SkillRole)
                continue;
            foreach (GameGlobalSettings.AIInfo info in role.weaponInfo)
            {
                if (info.weaponType == weaponType)
                    yield return info;
            }
        }
    }

    /// <summary>Adds all AIs that come with the weapon. Only one of a character's weapons brings the main AI.</summary>
    public void GetAILoadInfos(IDictionary<string, AILoadInfo> loadInfos, bool loadAsMainAI)
    {
        if (loadAsMainAI && GetMainAI() is { } main)
            AddAIToLoad(loadInfos, main.aiName, isMainAI: true, main.priority);
        foreach (GameGlobalSettings.AIInfo info in GetCommonAIs())
            AddAIToLoad(loadInfos, info.aiName, isMainAI: false, info.priority);
        foreach (GameGlobalSettings.AIInfo info in GetRoleSkillAIs())
            AddAIToLoad(loadInfos, info.aiName, isMainAI: false, info.priority);
    }

    /// <summary>Replaces an AI of the same name.</summary>
    public void AddAIToLoad(IDictionary<string, AILoadInfo> loadInfos, string aiName, bool isMainAI, int priority)
    {
        if (aiName == "")
            return;
        loadInfos[aiName] = new()
        {
            aiName = aiName,
            isMainAI = isMainAI,
            priority = priority,
            animOverrideInfos = isMainAI ? animOverrideInfos : [],
        };
    }
}
