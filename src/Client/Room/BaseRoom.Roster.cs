/*
 * Characters enter and leave through AddCharacter and RemoveCharacter, which check them and then
 * call the virtual OnAddCharacter and OnRemoveCharacter. Calling those two directly skips the
 * checks. The AI methods go through AILocks, which also decides whether a newcomer starts locked.
 */
using Engine;

// Forwards queries about characters to the <see cref="Roster"/>.
public abstract partial class BaseRoom
{
    public void AddCharacter(Character? character)
    {
        if (!character.IsAlive() || character.SceneObject.Name == "")
            return;
        // The first holder keeps a name; a later character with the same one is only logged and
        // stays out of the roster.
        if (Roster.GetCharacter(character.SceneObject.Name) == null)
            OnAddCharacter(character);
        else
            Log.Warning($"Duplicated character registration for [{character.SceneObject.Name}]");
    }

    public virtual void OnAddCharacter(Character character)
    {
        Roster.Add(character);
        // A character that joins during a lock has missed the Lock call, so it is locked here.
        if (AILocks.IsLocking)
            character.LockCharacterAI(true);
    }

    /// <summary>Also works for a character that is being destroyed.</summary>
    public void RemoveCharacter(Character? character)
    {
        // A second call for the same character does nothing, so its removal isn't broadcast twice.
        if (character != null && Roster.Contains(character))
            OnRemoveCharacter(character);
    }

    public virtual void OnRemoveCharacter(Character character)
    {
        // Listeners are told before the removal, while the roster still holds the character.
        Guard.Run(character, static gone => Messenger.Broadcast(MessengerEvents.ON_REMOVE_CHARACTER, gone.m_networkID));
        Roster.Remove(character);
    }

    public Character? GetCharacter(string? name) => Roster.GetCharacter(name);

    public Character? GetCharacterByNetworkID(int networkID) => Roster.GetCharacterByNetworkID(networkID);

    /// <summary>All characters by name, sorted by name.</summary>
    public IReadOnlyDictionary<string, Character> GetCharacters() => Roster.Characters;

    public List<FightableCharacter> GetFightableCharacters() => Roster.Fighters;

    public List<Player> GetAllPlayers() => Roster.Players;

    public Player? GetPlayer(int playerID) => Roster.GetPlayer(playerID);

    public int GetSelfPlayerID() => SelfPlayerID;

    public Player? GetSelfPlayer() => Roster.GetPlayer(SelfPlayerID);

    public bool IsSelfPlayer(int playerID) => playerID == SelfPlayerID;

    public bool IsSelfPlayer(Player? player) => player.IsAlive() && player.playerID == SelfPlayerID;

    public List<Player> GetRealPlayers() => Roster.GetRealPlayers();

    /// <summary>
    /// The position among real players only: with ids 5, 8 and 9, id 8 gives 1 and an unknown id
    /// gives -1.
    /// </summary>
    public int GetPlayerIndex(int playerID) => GetRealPlayers().FindIndex(player => player.playerID == playerID);

    public bool IsMonster(Player player) => player.playerData.isMonster;

    public bool IsRobotOrMonster(Player player) => IsMonster(player) || player.IsRobot();

    public void RelivePlayer(int playerID) => Relive(GetPlayer(playerID));

    public void ReliveAllPlayers()
    {
        // Loops over a copy, so a revival may change the roster's list.
        foreach (Player player in Roster.Players.ToArray())
            Relive(player);
    }

    public void LockAllCharactersAI() => AILocks.Lock();

    public void UnlockAllCharactersAI() => AILocks.Unlock();

    public bool IsLockingCharactersAI() => AILocks.IsLocking;

    public virtual void StartAI()
    {
        foreach (Character character in Roster.Characters.Values.Where(character => character.IsAlive()))
            character.StartAI();
    }

    private static void Relive(Player? player)
    {
        // IsAlive rejects null but accepts a player whose isDead is set, so both are tested.
        // Monsters stay dead.
        if (player.IsAlive() && player is { isDead: true, playerData.isMonster: false })
            player.RelivePlayer(false);
    }
}
