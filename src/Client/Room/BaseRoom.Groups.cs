using Engine;

// Monsters that come in groups, and those of one side.
public abstract partial class BaseRoom
{
    /// <summary>The first of a group that can still fight.</summary>
    public Monster? GetMonsterGroupHead(int groupID) =>
        Roster
            .Fighters.OfType<Monster>()
            .Where(monster => monster.groupID == groupID && UtilEx.IsValid(monster))
            .MinBy(monster => monster.groupIndex);

    public bool IsMonsterGroupHead(int groupID, int groupIndex) =>
        GetMonsterGroupHead(groupID) is { } head && head.groupIndex == groupIndex;

    /// <summary>The one just ahead in a group.</summary>
    public Monster? GetTargetMonster(int groupID, int groupIndex) =>
        Roster
            .Fighters.OfType<Monster>()
            .Where(monster => monster.IsAlive() && monster.groupID == groupID && monster.groupIndex < groupIndex)
            .MaxBy(monster => monster.groupIndex);

    public float GetMonsterHpRatioByFaction(int faction) =>
        FindMonster(faction) is { } monster ? (float)monster.curHP / monster.maxHP : 0f;

    public float GetMonsterHpByFaction(int faction) => FindMonster(faction)?.curHP ?? 0f;

    private Monster? FindMonster(int faction) =>
        Roster.Fighters.OfType<Monster>().FirstOrDefault(monster => monster.IsAlive() && monster.faction == faction);
}
