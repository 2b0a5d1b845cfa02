using Engine;
using Lockstep.Math;

/// <summary>
/// Decides which characters are friends or opponents. Results are in the room's order, which is the same on every
/// client. A filter mustn't start another search.
/// </summary>
public partial class FactionManager
{
    public static FactionManager Instance { get; } = new();

    public bool IsFriendlyFaction(int faction1, int faction2) => faction1 != 0 && faction1 == faction2;

    public bool IsFriendlyFaction(FightableCharacter character1, FightableCharacter character2) =>
        IsFriendlyFaction(character1.faction, character2.faction);

    public bool IsAgainstFaction(int faction1, int faction2) => faction1 != 0 && faction2 != 0 && faction1 != faction2;

    public bool IsAgainstFaction(FightableCharacter character1, FightableCharacter character2) =>
        IsAgainstFaction(character1.faction, character2.faction);

    /// <summary>Whether a player is on the same side as the player on this machine.</summary>
    public bool IsSelfTeamFriend(Player player) =>
        RoomStatic.GetSelfPlayer() is { } self && (player == self || IsFriendlyFaction(player, self));

    /// <summary>
    /// Adds all opponents that the character may attack. If it has locked one, adds only that, unless all are
    /// requested.
    /// </summary>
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
        if (!alwaysGetAll && character.lockedOpponent is { } locked && Targeting.IsValid(locked))
        {
            opponents.Add(locked);
            return;
        }
        LVector3 center = character.transform3D.position;
        foreach (FightableCharacter other in RoomStatic.GetFightableCharacters())
        {
            if (
                (other is Monster || !onlyGetMonster)
                && IsAgainstFaction(character, other)
                && other.IsValid()
                && (!other.IsInCloakGrass() || character.IsOtherInMyGrass(other.m_networkID))
                && IsInReach(other, center, detectionRadius)
            )
                opponents.Add(other);
        }
    }

    /// <inheritdoc cref="GetLOpponents"/>
    public void GetOpponents(
        FightableCharacter? character,
        List<FightableCharacter> opponents,
        bool alwaysGetAll = false,
        LFloat? detectionRadius = null
    ) => GetLOpponents(character, opponents, alwaysGetAll, detectionRadius);

    /// <summary>Adds all characters of the character's faction.</summary>
    /// <param name="detectionRadius">Null for any distance.</param>
    public void GetLFriends(
        FightableCharacter? character,
        List<FightableCharacter> firends,
        bool includeSelf = false,
        LFloat? detectionRadius = null
    )
    {
        if (!character.IsAlive())
            return;
        LVector3 center = character.transform3D.position;
        foreach (FightableCharacter other in RoomStatic.GetFightableCharacters())
        {
            if (
                (includeSelf || other != character)
                && IsFriendlyFaction(character, other)
                && other.IsValid()
                && IsInReach(other, center, detectionRadius)
            )
                firends.Add(other);
        }
    }

    /// <inheritdoc cref="GetLFriends"/>
    public void GetFriends(
        FightableCharacter? character,
        List<FightableCharacter> firends,
        bool includeSelf = false,
        LFloat? detectionRadius = null
    ) => GetLFriends(character, firends, includeSelf, detectionRadius);

    private static bool IsInReach(FightableCharacter other, LVector3 center, LFloat? radius) =>
        radius is not { } reach || Targeting.IsCharacterInRadius(other, center, reach);
}
