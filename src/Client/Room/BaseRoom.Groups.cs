/*
 * Each query walks Roster.Fighters anew, so its answer follows the roster's present state. Group
 * queries keep the best groupIndex found so far: the lowest for the head, the highest below a
 * given index for the target. On equal indices the fighter listed first wins.
 */
using Engine;

// Queries about monsters by group or faction. AIs call them often.
public abstract partial class BaseRoom
{
    /// <summary>The first monster of a group that can still fight.</summary>
    public Monster? GetMonsterGroupHead(int groupID)
    {
        Monster? head = null;
        foreach (FightableCharacter fighter in Roster.Fighters)
        {
            // While head is null the comparison is false, so its negation accepts the first match.
            if (
                fighter is Monster monster
                && monster.groupID == groupID
                && !(monster.groupIndex >= head?.groupIndex)
                && Targeting.IsValid(monster)
            )
                head = monster;
        }
        return head;
    }

    public bool IsMonsterGroupHead(int groupID, int groupIndex) =>
        GetMonsterGroupHead(groupID) is { } head && head.groupIndex == groupIndex;

    /// <summary>The monster directly ahead of an index in its group.</summary>
    public Monster? GetTargetMonster(int groupID, int groupIndex)
    {
        Monster? target = null;
        foreach (FightableCharacter fighter in Roster.Fighters)
        {
            // With indices 1, 2 and 4 in the group, index 4 gets 2, and index 1 gets null.
            if (
                fighter is Monster monster
                && monster.IsAlive()
                && monster.groupID == groupID
                && monster.groupIndex < groupIndex
                && !(monster.groupIndex <= target?.groupIndex)
            )
                target = monster;
        }
        return target;
    }

    /// <summary>
    /// 0 also means that no monster of the faction was found.
    /// </summary>
    public float GetMonsterHpRatioByFaction(int faction) => FindMonster(faction)?.GetHpRatio() ?? 0f;

    public float GetMonsterHpByFaction(int faction) => FindMonster(faction)?.curHP ?? 0f;

    private Monster? FindMonster(int faction)
    {
        foreach (FightableCharacter fighter in Roster.Fighters)
        {
            if (fighter is Monster monster && monster.IsAlive() && monster.faction == faction)
                return monster;
        }
        return null;
    }
}
