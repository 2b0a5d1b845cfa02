using Engine;
using Lua;

/// <summary>Factors for a monster that has the body of one of the heroes.</summary>
public class MonsterHeroCorrectionData : IDataRow
{
    public int heroID;

    [Unread]
    public float hpFactor;

    [Unread]
    public float attackFactor;

    public void From(TableHandle lt)
    {
        heroID = lt.GetInt("heroID");
        hpFactor = lt.GetFloat("hpFactor");
        attackFactor = lt.GetFloat("attackFactor");
    }
}
