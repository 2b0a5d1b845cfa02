using Engine;
using Lockstep;

/// <summary>
/// All characters of a battle, which can be found by name, network id or player id. Ids are compared during the search
/// instead of indexed, since a monster gets its network id only after it was added.
/// </summary>
public sealed class RoomRoster
{
    private readonly SortedDictionary<string, Character> characters = new(StringComparer.Ordinal);
    private readonly List<Player> realPlayers = [];
    private int lastOwnID;

    /// <summary>The characters by their names when they were added, sorted by name.</summary>
    public IReadOnlyDictionary<string, Character> Characters => characters;

    public List<FightableCharacter> Fighters { get; } = [];

    /// <summary>Includes robots and monsters with a player's body.</summary>
    public List<Player> Players { get; } = [];

    /// <summary>Creates an id without the server. It is negative, and searches by id ignore it.</summary>
    public int MakeNetworkID() => --lastOwnID;

    /// <summary>Adds a character, whose name must be free.</summary>
    public void Add(Character character)
    {
        SimulatedState.Touch("A member");
        characters.Add(character.SceneObject.Name, character);
        if (character is FightableCharacter fighter)
            Fighters.Add(fighter);
        if (character is Player player)
            Players.Add(player);
    }

    public bool Contains(Character character) => NameOf(character) != null;

    public void Remove(Character character)
    {
        SimulatedState.Touch("A member");
        if (NameOf(character) is { } name)
            characters.Remove(name);
        Fighters.Remove((character as FightableCharacter)!);
        Players.Remove((character as Player)!);
    }

    public Character? GetCharacter(string? name) =>
        string.IsNullOrEmpty(name) ? null : characters.GetValueOrDefault(name).OrNone();

    /// <summary>The character with that network id; null for ids below 1.</summary>
    public Character? GetCharacterByNetworkID(int networkID)
    {
        if (networkID < 1)
            return null;
        foreach (Character character in characters.Values)
        {
            if (character.m_networkID == networkID && character.IsAlive())
                return character;
        }
        return null;
    }

    public Player? GetPlayer(int playerID)
    {
        foreach (Player player in Players)
        {
            if (player.playerID == playerID && player.IsAlive())
                return player;
        }
        return null;
    }

    /// <summary>Players and robots, without monsters. Each call refills the same list.</summary>
    public List<Player> GetRealPlayers()
    {
        realPlayers.Clear();
        foreach (Player player in Players)
        {
            if (player.IsAlive() && !player.playerData.isMonster)
                realPlayers.Add(player);
        }
        return realPlayers;
    }

    /// <summary>The number of players without robots.</summary>
    public int GetRealPlayerCount()
    {
        int count = 0;
        foreach (Player player in Players)
        {
            if (player.IsAlive() && player.playerData is { isMonster: false, isRobot: false })
                count++;
        }
        return count;
    }

    /// <summary>Characters with equal ids keep their order.</summary>
    public void SortByNetworkID()
    {
        Lists.Refill(Fighters, [.. Fighters.OrderBy(fighter => fighter.m_networkID)]);
        Lists.Refill(Players, [.. Players.OrderBy(player => player.m_networkID)]);
    }

    /// <summary>The name with which a character was added. Its object may have been renamed since.</summary>
    private string? NameOf(Character character)
    {
        foreach ((string name, Character known) in characters)
        {
            if (known == character)
                return name;
        }
        return null;
    }
}
