/*
 * Removes from a list, in place, the characters whose running status effects don't match the
 * configured names. Characters without a status controller go too, but an empty buffs array leaves
 * the list as it is.
 */
using Engine;

/// <summary>Keeps only characters that have certain status effects.</summary>
[Data]
public class StatusFilter : CharacterBaseFilter
{
    public enum FilterMode
    {
        Any,
        All,
    }

    public string[] buffs = [];
    public FilterMode filterMode;

    public override void DoFilter(FightableCharacter owner, List<FightableCharacter> list)
    {
        // Runs backwards, so that RemoveAt shifts only entries that were already checked.
        for (int i = list.Count - 1; i >= 0 && buffs.Length > 0; i--)
        {
            if (list[i].statusController is not { } running || !Suits(running))
                list.RemoveAt(i);
        }
    }

    private bool Suits(StatusController running)
    {
        int count = 0;
        foreach (string buff in buffs)
        {
            if (running.ContainsStatus(buff))
                count++;
        }
        return filterMode switch
        {
            FilterMode.Any => count > 0,
            FilterMode.All => count == buffs.Length,
            _ => true,
        };
    }
}
