using Engine;
using Lockstep;

/// <summary>
/// All who take part in a battle, to be found by name, network id or player. Ids are asked for at the time of a search,
/// since a monster gets its own only after it has joined.
/// </summary>
public sealed class RoomRoster
{
    private readonly SortedDictionary<string, Character> characters = new(StringComparer.Ordinal);
    private readonly List<Player> realPlayers = [];
    private int lastOwnID;

    /// <summary>The characters by the names that they joined with, in the order of these names.</summary>
    public IReadOnlyDictionary<string, Character> Characters => characters;

    public List<FightableCharacter> Fighters { get; } = [];

    /// <summary>Robots and monsters with a player's body are among them.</summary>
    public List<Player> Players { get; } = [];

    /// <summary>For somebody whom no server has numbered. It is below 0, so that nobody is searched by it.</summary>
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

    /// <summary>The character of that number. Only numbers above 0 are ids.</summary>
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

    /// <summary>People and robots. The next call fills the same list anew.</summary>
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

    /// <summary>How many players are people, not robots.</summary>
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

    /// <summary>Who has the same id as another one stays behind whoever joined first.</summary>
    public void SortByNetworkID()
    {
        Lists.Refill(Fighters, [.. Fighters.OrderBy(fighter => fighter.m_networkID)]);
        Lists.Refill(Players, [.. Players.OrderBy(player => player.m_networkID)]);
    }

    /// <summary>Objects may be renamed after they have joined.</summary>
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
