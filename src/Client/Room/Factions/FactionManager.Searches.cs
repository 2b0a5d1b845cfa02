using Engine;
using Lockstep.Math;

// Searches for single characters. Methods with an L in their names use fixed-point numbers, the others the engine's.
public partial class FactionManager
{
    // A reused buffer, only valid during a search.
    private static readonly List<FightableCharacter> candidates = [];

    static FactionManager() => World.SceneUnloaded += candidates.Clear;

    public int GetOpponentCount(FightableCharacter? character) => FindOpponents(character, null).Count;

    public FightableCharacter? FindOpponent(FightableCharacter? character, float radius, CharacterFindMode mode) =>
        FindOpponent(character, null, radius, mode);

    /// <summary>An opponent within the radius that passes the filter.</summary>
    public FightableCharacter? FindOpponent(
        FightableCharacter? character,
        Predicate<FightableCharacter>? filter,
        float radius,
        CharacterFindMode mode
    ) => FindOpponent(character, filter, out _, radius, mode);

    /// <param name="totalOpponentCount">The number of opponents that pass the filter, at any distance.</param>
    public FightableCharacter? FindOpponent(
        FightableCharacter? character,
        Predicate<FightableCharacter>? filter,
        out int totalOpponentCount,
        float radius,
        CharacterFindMode mode
    )
    {
        totalOpponentCount = FindOpponents(character, filter).Count;
        return totalOpponentCount > 0
            ? FindTarget(candidates, character!.transform3D.position.ToVector3(), radius, mode)
            : null;
    }

    public FightableCharacter? FindLOpponent(FightableCharacter? character, LFloat? radius, CharacterFindMode mode) =>
        FindLOpponent(character, null, radius, mode);

    /// <inheritdoc cref="FindOpponent(FightableCharacter, Predicate{FightableCharacter}, float, CharacterFindMode)"/>
    /// <param name="radius">Null for any distance.</param>
    public FightableCharacter? FindLOpponent(
        FightableCharacter? character,
        Predicate<FightableCharacter>? filter,
        LFloat? radius,
        CharacterFindMode mode
    ) => FindLOpponent(character, filter, out _, radius, mode);

    /// <param name="totalOpponentCount">The number of opponents that pass the filter, at any distance.</param>
    /// <param name="radius">Null for any distance.</param>
    public FightableCharacter? FindLOpponent(
        FightableCharacter? character,
        Predicate<FightableCharacter>? filter,
        out int totalOpponentCount,
        LFloat? radius,
        CharacterFindMode mode
    )
    {
        totalOpponentCount = FindOpponents(character, filter).Count;
        return totalOpponentCount > 0 ? FindLTarget(candidates, character!.transform3D.position, radius, mode) : null;
    }

    /// <param name="radius">Null for any distance.</param>
    public FightableCharacter? FindLFriend(FightableCharacter? character, LFloat? radius, CharacterFindMode mode) =>
        FindFriends(character, null).Count > 0
            ? FindLTarget(candidates, character!.transform3D.position, radius, mode)
            : null;

    public FightableCharacter? FindFriend(
        FightableCharacter? character,
        Predicate<FightableCharacter>? filter,
        float radius,
        CharacterFindMode mode
    ) =>
        FindFriends(character, filter).Count > 0
            ? FindTarget(candidates, character!.transform3D.position.ToVector3(), radius, mode)
            : null;

    /// <param name="radius">Null for any distance.</param>
    public FightableCharacter? FindLTarget(
        List<FightableCharacter> characters,
        LVector3 center,
        LFloat? radius,
        CharacterFindMode mode
    ) => Targeting.FindCharacter(characters, center, radius, mode);

    public FightableCharacter? FindTarget(
        List<FightableCharacter> characters,
        Vector3 center,
        float radius,
        CharacterFindMode mode
    ) => Targeting.FindCharacter(characters, center, radius, mode);

    /// <summary>The opponent at which an attack is aimed automatically.</summary>
    /// <param name="dir">The direction of the attack.</param>
    /// <param name="lockInfo">
    /// If its preference is the default one, that is replaced by the setting permanently.
    /// </param>
    /// <param name="enableDefaulLock">
    /// Searches again with the default reach if the attack's own reach contains no opponent.
    /// </param>
    public FightableCharacter? FindOpponentToLock(
        FightableCharacter character,
        LVector3 dir,
        AutoLockInfo lockInfo,
        bool enableDefaulLock
    )
    {
        FindOpponents(character, null);
        GameGlobalSettings.AttackLockingOptions? usual = GameGlobalSettings.Instance?.attackLockingOptions;
        FightableCharacter? found = Find(lockInfo);
        return found == null && enableDefaulLock && usual != null ? Find(usual.defaultLockInfo) : found;

        FightableCharacter? Find(AutoLockInfo info)
        {
            if (info.lockingPreference == LockingPreference.UseDefault && usual != null)
                info.lockingPreference = usual.defaultLockingPref;
            return Targeting.FindOpponentToLock(candidates, character, dir, info);
        }
    }

    private List<FightableCharacter> FindOpponents(FightableCharacter? character, Predicate<FightableCharacter>? filter)
    {
        candidates.Clear();
        GetLOpponents(character, candidates);
        return Keep(filter);
    }

    private List<FightableCharacter> FindFriends(FightableCharacter? character, Predicate<FightableCharacter>? filter)
    {
        candidates.Clear();
        GetLFriends(character, candidates);
        return Keep(filter);
    }

    private List<FightableCharacter> Keep(Predicate<FightableCharacter>? filter)
    {
        for (int i = candidates.Count - 1; i >= 0 && filter != null; i--)
        {
            if (!filter(candidates[i]))
                candidates.RemoveAt(i);
        }
        return candidates;
    }
}
