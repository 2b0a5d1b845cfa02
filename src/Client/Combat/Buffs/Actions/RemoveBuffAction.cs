/*
 * Takes status effects off each target that LogicActionBase passes to Execute. Depending on mode
 * it removes the listed names, the debuffs, or one listed effect the character has. ChooseOwned
 * picks that one and hands back only its name, so the shared list is no longer needed when the
 * removal starts.
 */
namespace StatusEffectNameSpace;

/// <summary>Ends buffs of its targets.</summary>
public class RemoveBuffAction : LogicActionBase
{
    public enum Mode
    {
        RemoveSpecifiedBuffs,
        RemoveAllDebuffs,
        RemoveOneOfSpecifiedBuffs,
    }

    private static readonly List<string> ownedBuffs = [];

    public Mode mode;
    public string[] buffNames = [];

    public override void Execute(FightableCharacter character, ActionArgs args)
    {
        switch (mode)
        {
            case Mode.RemoveSpecifiedBuffs:
                foreach (string buff in buffNames)
                    character.RemoveStatusEffect(buff);
                break;
            case Mode.RemoveAllDebuffs:
                character.RemoveAllDebuffs();
                break;
            // With none of the listed buffs on the character the guard fails, so no case runs and
            // nothing is removed.
            case Mode.RemoveOneOfSpecifiedBuffs when ChooseOwned(character) is { } chosen:
                character.RemoveStatusEffect(chosen);
                break;
        }
    }

    /// <summary>A random number is drawn only if there are several buffs to choose from.</summary>
    private string? ChooseOwned(FightableCharacter character)
    {
        ownedBuffs.Clear();
        // A name listed twice is added twice and so gets twice the chance.
        foreach (string buff in buffNames)
        {
            if (character.ContainsStatusEffect(buff))
                ownedBuffs.Add(buff);
        }
        return ownedBuffs.Count switch
        {
            0 => null,
            1 => ownedBuffs[0],
            _ => ownedBuffs[SimulationRandom.Range(0, ownedBuffs.Count)],
        };
    }
}
