/// <summary>Those to whom a state gave its effect, and who may have to give it back.</summary>
/// <param name="takeBack">Ends the effect on somebody.</param>
internal sealed class AffectedCharacters(Action<FightableCharacter> takeBack)
{
    // The order of the set is the same on every client, since it begins empty each time.
    private readonly HashSet<FightableCharacter> affectedCharacters = [];
    private readonly List<FightableCharacter> awayCharacters = [];

    public bool Contains(FightableCharacter character) => affectedCharacters.Contains(character);

    public void Add(FightableCharacter character) => affectedCharacters.Add(character);

    public void Clear() => affectedCharacters.Clear();

    /// <summary>Those who are away, or dead, lose the effect and may get it again.</summary>
    public void ReleaseAway(Predicate<FightableCharacter> isAway)
    {
        foreach (FightableCharacter character in affectedCharacters)
        {
            if (character.isDead || isAway(character))
                awayCharacters.Add(character);
        }
        // The end of an effect may be the end of the state, which lets go of everybody.
        foreach (FightableCharacter character in awayCharacters)
        {
            affectedCharacters.Remove(character);
            takeBack(character);
        }
        awayCharacters.Clear();
    }

    /// <summary>Forgets those who were given the effect, and takes it back if asked to.</summary>
    /// <param name="isTakenBack">All who live lose the effect.</param>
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
