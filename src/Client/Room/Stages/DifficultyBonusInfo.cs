using Lockstep.Math;
using Lua;

/// <summary>Bonuses on the attributes of all monsters in a room.</summary>
public class DifficultyBonusInfo
{
    public LFloat monHPBonus;
    public LFloat monAttBonus;
    public LFloat monDefBonus;
    public LFloat monArmorBonus;

    public void From(TableHandle lt)
    {
        monHPBonus = lt.GetLFloat("hpBonus");
        monAttBonus = lt.GetLFloat("attBonus");
        monDefBonus = lt.GetLFloat("defBonus");
        monArmorBonus = lt.GetLFloat("armorBonus");
    }
}
