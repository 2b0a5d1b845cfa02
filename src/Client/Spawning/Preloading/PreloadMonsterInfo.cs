using Lua;

/// <summary>How many of one monster a stage needs at a time.</summary>
public class PreloadMonsterInfo : IDataRow
{
    public int monsterID;
    public int count;

    public void From(TableHandle lt)
    {
        monsterID = lt.GetIntLoosely("monsterID");
        count = lt.GetIntLoosely("count");
    }
}
