using Lua;

/// <summary>The monsters that a command spawns.</summary>
public class CommandMonsterData
{
    public List<MonsterSpawnInfo> monsterInfos = [];

    public void From(TableHandle lt) => Lists.Refill(monsterInfos, lt.GetRecords<MonsterSpawnInfo>("monsterInfos"));
}
