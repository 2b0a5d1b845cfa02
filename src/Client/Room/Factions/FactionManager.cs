using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>Who fights whom. Answers follow the room's order, which is the same on every client.</summary>
public class FactionManager
{
    // Filled only while a search runs.
    private readonly List<FightableCharacter> candidates = [];

    public static FactionManager Instance { get; } = new();

    public bool IsAgainstFaction(int faction1, int faction2) => faction1 != 0 && faction2 != 0 && faction1 != faction2;

    public bool IsAgainstFaction(FightableCharacter character1, FightableCharacter character2) =>
        IsAgainstFaction(character1.faction, character2.faction);

    /// <summary>Adds everybody whom the character may attack: only its locked opponent, if it has one and doesn't ask for all.</summary>
    /// <param name="detectionRadius">Null for any distance.</param>
    public void GetLOpponents(
        FightableCharacter? character,
        List<FightableCharacter> opponents,
        bool alwaysGetAll = false,
        LFloat? detectionRadius = null,
        bool onlyGetMonster = false
    )
    {
        if (!character.IsAlive())
            return;
        if (!alwaysGetAll && character.lockedOpponent is { } locked && UtilEx.IsValid(locked))
        {
            opponents.Add(locked);
            return;
        }
        LVector3 center = character.transform3D.position;
        foreach (GameplayObject fighter in LockstepManager.Room?.Fighters ?? [])
        {
            if (
                fighter is FightableCharacter other
                && (other is Monster || !onlyGetMonster)
                && IsAgainstFaction(character, other)
                && other.IsValid()
                && (!other.IsInCloakGrass() || character.IsOtherInMyGrass(other.m_networkID))
                && (detectionRadius is not { } radius || UtilEx.IsLCharacterInRadius(other, center, radius))
            )
                opponents.Add(other);
        }
    }

    /// <summary>One opponent in reach that passes the filter, measured in the engine's numbers.</summary>
    public FightableCharacter? FindOpponent(
        FightableCharacter? character,
        Predicate<FightableCharacter>? filter,
        float radius,
        CharacterFindMode mode
    )
    {
        if (!FindCandidates(character, filter))
            return null;
        return UtilEx.FindCharacter(candidates, character!.transform3D.position.ToVector3(), radius, mode);
    }

    /// <summary>As <see cref="FindOpponent"/>, in fixed-point numbers.</summary>
    /// <param name="radius">Null for any distance.</param>
    public FightableCharacter? FindLOpponent(
        FightableCharacter? character,
        Predicate<FightableCharacter>? filter,
        LFloat? radius,
        CharacterFindMode mode
    )
    {
        if (!FindCandidates(character, filter))
            return null;
        return UtilEx.FindCharacter(candidates, character!.transform3D.position, radius, mode);
    }

    private bool FindCandidates(FightableCharacter? character, Predicate<FightableCharacter>? filter)
    {
        candidates.Clear();
        GetLOpponents(character, candidates);
        if (filter != null)
            candidates.RemoveAll(other => !filter(other));
        return candidates.Count > 0;
    }
}
