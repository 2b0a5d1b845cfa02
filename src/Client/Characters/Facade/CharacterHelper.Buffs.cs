using Engine;
using Lockstep.Math;
using Lua;
using StatusEffectNameSpace;

// Buffs, what else strengthens characters, and what they pick up.
public static partial class CharacterHelper
{
    public static void AddBuffToCharacter(
        SceneObject? character,
        string effectName,
        BuffType type,
        int buffLevel,
        string? triggerBuffName,
        bool loosely
    ) =>
        character
            .OrNone()
            ?.GetComponent<Character>()
            ?.AddBuff(effectName, buffLevel, type, character, triggerBuffName, loosely);

    /// <param name="loadPlayerEffectDataFromConfig">With the values of the tables, not those of the effect itself.</param>
    public static void AddBuffToCharacter(
        SceneObject? character,
        string effectName,
        int buffLevel,
        bool loadPlayerEffectDataFromConfig
    )
    {
        if (loadPlayerEffectDataFromConfig)
            AddBuffToCharacter(character, effectName, BuffType.PlayerSkillBuff, buffLevel, null, loosely: false);
        else
            character.OrNone()?.GetComponent<Character>()?.AddStatusEffect(effectName, character);
    }

    /// <inheritdoc cref="AddBuffToCharacter(SceneObject, string, int, bool)"/>
    public static void AddBuffsToCharacter(
        SceneObject? character,
        string[]? effectNames,
        int buffLevel,
        bool loadPlayerEffectDataFromConfig
    )
    {
        foreach (string name in effectNames ?? [])
        {
            if (!string.IsNullOrEmpty(name))
                AddBuffToCharacter(character, name, buffLevel, loadPlayerEffectDataFromConfig);
        }
    }

    public static void RemoveBuff(SceneObject? character, string effectName) =>
        character.OrNone()?.GetComponent<Character>()?.RemoveStatusEffect(effectName);

    /// <summary>The food effects that run on a character; null if it can't have any effects.</summary>
    /// <param name="character">Null to look the character up by <paramref name="playerID"/>.</param>
    public static List<StatusEffect>? GetFoodBuffs(int playerID, Character? character) =>
        (character.OrNone() ?? RoomStatic.GetCharacterByNetworkID(playerID))?.statusController?.GetStatusEffects(
            static effect => effect is { effectData: not null, buffType: BuffType.FoodBuff }
        );

    public static void RegisterSelfEnhancement(string key, TableHandle rawData)
    {
        if (RoomStatic.GetSelfPlayer() is not { } player)
            return;
        var enhancement = new CharacterEnhancement();
        enhancement.From(rawData);
        player.RegisterEnhancement(key, enhancement);
    }

    public static void UnregisterSelfEnhancement(string key) => RoomStatic.GetSelfPlayer()?.UnregisterEnhancement(key);

    /// <summary>The experience that food is worth to a player.</summary>
    public static int CalcPlayerFoodExp(LFloat exp, int playerID) =>
        (exp * (LFloat.one + (RoomStatic.GetPlayer(playerID)?.enhancement.foodExpEnh ?? LFloat.zero))).ToInt();

    /// <summary>The player has chosen among the effects that a stage offers.</summary>
    public static void AttachStageRandomEffect(int selectIndex) => StageRandomEventObject.OnTrigged(selectIndex);

    public static void OnEffectItemPicked(string characterName, string effectName) =>
        (RoomStatic.GetCharacter(characterName) as Player)?.OnEffectItemPicked(effectName);

    public static void OnSPBallPicked(string characterName) =>
        (RoomStatic.GetCharacter(characterName) as Player)?.OnSPBallPicked();
}
