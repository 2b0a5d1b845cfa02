using Engine;

/// <summary>What a skill does in addition while a certain status effect runs: "name~efficiency~effectID", "~1" to use it up.</summary>
public class StatusEffectBonusEffect : IListItem
{
    [Unread]
    public string statusEffectName = "";

    [Unread]
    public float bonusEfficiency;

    [Unread]
    public int bonusEffectID;

    [Unread]
    public bool autoRemove;

    public bool Parse(string str)
    {
        string[] parts = str.Split('~');
        if (parts.Length < 3 || parts[0] == "")
            return false;
        statusEffectName = parts[0];
        bonusEfficiency = Cells.ToFloat(parts[1]);
        bonusEffectID = Cells.ToInt(parts[2]);
        autoRemove = parts.Length > 3 && Cells.ToInt(parts[3]) == 1;
        return true;
    }
}
