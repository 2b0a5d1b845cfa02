/*
 * Holds one monster's bonuses, copied from the room-wide difficulty values.
 */
using Lockstep.Math;

/// <summary>Bonuses on the attributes of one monster.</summary>
public class MonsterBonusInfo
{
    public LFloat hpBonus;
    public LFloat attBonus;
    public LFloat defBonus;
    public LFloat armorBonus;

    /// <summary>
    /// Overwrites all four bonuses, so repeated calls don't add up.
    /// </summary>
    public void From(DifficultyBonusInfo info)
    {
        hpBonus = info.monHPBonus;
        attBonus = info.monAttBonus;
        defBonus = info.monDefBonus;
        armorBonus = info.monArmorBonus;
    }
}
