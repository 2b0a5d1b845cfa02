using Engine;
using StatusEffectNameSpace;

public static partial class CharacterHelper
{
    /// <summary>The effects of food that run on somebody; null where none can.</summary>
    /// <param name="character">Null for whoever has that number.</param>
    public static List<StatusEffect>? GetFoodBuffs(int playerID, Character? character) =>
        (character.OrNone() ?? RoomStatic.GetCharacterByNetworkID(playerID))?.statusController?.GetStatusEffects(
            static effect => effect is { effectData: not null, buffType: BuffType.FoodBuff }
        );
}
