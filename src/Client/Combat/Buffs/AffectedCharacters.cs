using Engine;

/// <summary>The characters that a state has given its status effect, which may have to be removed from them.</summary>
/// <param name="takeBack">Removes the effect from a character.</param>
internal sealed class AffectedCharacters(Action<FightableCharacter> takeBack)
{
    // The order of the set is the same on every client, since it begins empty each time.
    private readonly HashSet<Remembered<FightableCharacter>> affectedCharacters = [];
    private readonly List<Remembered<FightableCharacter>> awayCharacters = [];

    public bool Contains(FightableCharacter character) => affectedCharacters.Contains(character);

    public void Add(FightableCharacter character) => affectedCharacters.Add(character);

    public void Clear() => affectedCharacters.Clear();

    /// <summary>Removes the effect from characters that are away or dead. They may get it again.</summary>
    public void ReleaseAway(Predicate<FightableCharacter> isAway)
    {
        foreach (Remembered<FightableCharacter> affected in affectedCharacters)
        {
            if (affected.OrNone() is not { isDead: false } character || isAway(character))
                awayCharacters.Add(affected);
        }
        // A loop of its own, since the end of an effect may end the state, which clears the set.
        foreach (Remembered<FightableCharacter> affected in awayCharacters)
        {
            affectedCharacters.Remove(affected);
            if (affected.OrNone() is { } character)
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
            foreach (Remembered<FightableCharacter> affected in affectedCharacters)
            {
                if (affected.OrNone() is { isDead: false } character)
                    takeBack(character);
            }
        }
        affectedCharacters.Clear();
    }
}
