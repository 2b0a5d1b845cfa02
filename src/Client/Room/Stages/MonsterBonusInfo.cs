using Lockstep.Math;

/// <summary>How much stronger one monster is.</summary>
public class MonsterBonusInfo
{
    public LFloat hpBonus;
    public LFloat attBonus;
    public LFloat defBonus;
    public LFloat armorBonus;

    public void From(DifficultyBonusInfo info)
    {
        hpBonus = info.monHPBonus;
        attBonus = info.monAttBonus;
        defBonus = info.monDefBonus;
        armorBonus = info.monArmorBonus;
    }
}
