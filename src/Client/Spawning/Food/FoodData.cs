using Engine;
using Lockstep.Math;
using Lua;

/// <summary>One kind of food.</summary>
public class FoodData : IDataRow
{
    public int foodID;

    /// <summary>The experience that it gives.</summary>
    public int addEXP;
    public string prefab = "";
    public EFoodType foodType;

    [Unread]
    public ERuneType runeType;

    /// <summary>0 for the template's own radius.</summary>
    public LFloat foodPickRadius;

    /// <summary>Seconds that a player has to stay near a rune.</summary>
    public LFloat runeCDTime;

    /// <summary>The buffs that the food gives.</summary>
    public List<string> effectIDs = [];

    public void From(TableHandle lt)
    {
        foodID = lt.GetIntLoosely("foodID");
        addEXP = lt.GetIntLoosely("addEXP");
        prefab = lt.GetStringLoosely("prefab");
        foodType = lt.GetEnum<EFoodType>("foodType");
        runeType = lt.GetEnum<ERuneType>("runeType");
        foodPickRadius = lt.GetLFloatLoosely("foodPickRadius");
        runeCDTime = lt.GetLFloatLoosely("runeCDTime");
        if (lt.TryGetValue("effectIDs", out TableHandle? effects) && effects != null)
            effectIDs.AddRange(effects.GetArrayEnumerator<string>());
    }

    internal void GiveEffects(Player player, SceneObject maker)
    {
        foreach (string effect in effectIDs)
            player.AddBuff(effect, player.GetBuffLevel(), BuffType.FoodBuff, maker, null, loosely: true);
    }
}
