using Engine;

// The characters of the battle. Outside a battle, lists are empty and results null.
public static partial class RoomStatic
{
    private static readonly List<Player> emptyPlayerList = [];
    private static readonly List<FightableCharacter> emptyFightableCharacterList = [];

    /// <summary>Whether names are shown in the colours of the teams.</summary>
    public static bool isTeamModeStage;
    public static int selfTeamFaction;

    public static void AddCharacter(Character? character) => BaseRoom.current?.AddCharacter(character);

    public static void RemoveCharacter(Character? character) => BaseRoom.current?.RemoveCharacter(character);

    public static Character? GetCharacter(string? name) => BaseRoom.current?.GetCharacter(name);

    /// <inheritdoc cref="RoomRoster.MakeNetworkID"/>
    internal static int MakeNetworkID() => BaseRoom.current?.Roster.MakeNetworkID() ?? 0;

    public static Character? GetCharacterByNetworkID(int networkID) =>
        BaseRoom.current?.GetCharacterByNetworkID(networkID);

    public static FightableCharacter? GetFightableCharacterByNetworkID(int networkID) =>
        GetCharacterByNetworkID(networkID) as FightableCharacter;

    /// <summary>The room's own list, in the simulation's order.</summary>
    public static List<FightableCharacter> GetFightableCharacters() =>
        BaseRoom.current?.GetFightableCharacters() ?? emptyFightableCharacterList;

    public static Player? GetPlayer(int playerID) => BaseRoom.current?.GetPlayer(playerID);

    public static void SetSelfPlayerID(int playerID) => BaseRoom.SetSelfPlayerID(playerID);

    /// <summary>The player on this machine; null outside a battle.</summary>
    public static Player? GetSelfPlayer() => BaseRoom.current?.GetSelfPlayer();

    public static bool IsSelfPlayer(Player? player) => BaseRoom.current?.IsSelfPlayer(player) == true;

    public static bool IsSelfPlayer(int playerID) => BaseRoom.current?.IsSelfPlayer(playerID) == true;

    public static bool IsRobotOrMonster(Player player) => BaseRoom.current?.IsRobotOrMonster(player) == true;

    public static bool IsMonster(Player player) => BaseRoom.current?.IsMonster(player) == true;

    /// <inheritdoc cref="Room.IsDevils"/>
    internal static bool IsDevils(Player? player) => Room.current?.IsDevils(player) == true;

    /// <summary>Players and robots, without monsters. Each call refills the same list.</summary>
    public static List<Player> GetRealPlayers() => BaseRoom.current?.GetRealPlayers() ?? emptyPlayerList;

    /// <summary>The index among the real players; -1 if the player isn't one of them.</summary>
    public static int GetPlayerIndex(int playerID) => BaseRoom.current?.GetPlayerIndex(playerID) ?? -1;

    public static bool IsMonsterGroupHead(int groupID, int groupIndex) =>
        BaseRoom.current?.IsMonsterGroupHead(groupID, groupIndex) == true;

    public static Monster? GetTargetMonster(int groupID, int groupIndex) =>
        BaseRoom.current?.GetTargetMonster(groupID, groupIndex);

    public static float GetMonsterHpRatioByFaction(int faction) =>
        BaseRoom.current?.GetMonsterHpRatioByFaction(faction) ?? 0f;

    public static float GetMonsterHpByFaction(int faction) => BaseRoom.current?.GetMonsterHpByFaction(faction) ?? 0f;

    /// <summary>
    /// Locks the AI of all characters, until <see cref="UnlockAllCharactersAI"/> was called as often as this.
    /// </summary>
    public static void LockAllCharactersAI() => BaseRoom.current?.LockAllCharactersAI();

    public static void UnlockAllCharactersAI() => BaseRoom.current?.UnlockAllCharactersAI();

    public static bool IsLockingCharactersAI() => BaseRoom.current?.IsLockingCharactersAI() == true;

    public static void StartAI() => Room.current?.StartAI();
}
