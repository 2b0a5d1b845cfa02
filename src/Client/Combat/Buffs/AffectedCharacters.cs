/// <summary>The characters that a state has given its status effect, which may have to be removed from them.</summary>
/// <param name="takeBack">Removes the effect from a character.</param>
internal sealed class AffectedCharacters(Action<FightableCharacter> takeBack)
{
    // The order of the set is the same on every client, since it begins empty each time.
    private readonly HashSet<FightableCharacter> affectedCharacters = [];
    private readonly List<FightableCharacter> awayCharacters = [];

    public bool Contains(FightableCharacter character) => affectedCharacters.Contains(character);

    public void Add(FightableCharacter character) => affectedCharacters.Add(character);

    public void Clear() => affectedCharacters.Clear();

    /// <summary>Removes the effect from characters that are away or dead. They may get it again.</summary>
    public void ReleaseAway(Predicate<FightableCharacter> isAway)
    {
        foreach (FightableCharacter character in affectedCharacters)
        {
            if (character.isDead || isAway(character))
                awayCharacters.Add(character);
        }
        // A loop of its own, since the end of an effect may end the state, which clears the set.
        foreach (FightableCharacter character in awayCharacters)
        {
            affectedCharacters.Remove(character);
            takeBack(character);
        }
        awayCharacters.Clear();
    }

    /// <summary>Clears the set, and can remove the effect from its characters.</summary>
    /// <param name="isTakenBack">Removes the effect from all living characters.</param>
    public void ReleaseAll(bool isTakenBack)
    {
        if (isTakenBack)
        {
            foreach (FightableCharacter character in affectedCharacters)
            {
                if (!character.isDead)
                    takeBack(character);
            }
        }
        affectedCharacters.Clear();
    }
}
