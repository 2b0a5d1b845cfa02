using Lua;

/// <summary>Buffs that have no effect on certain monsters.</summary>
public class MonsterBuffImmuneData : IDataRow
{
    public int buffImmuneID;
    public readonly List<string> buffs = [];

    public void From(TableHandle lt)
    {
        buffImmuneID = lt.GetInt("buffImmuneID");
        Cells.GetList(lt.GetString("buffs"), buffs, Cells.ToStr);
    }
}
