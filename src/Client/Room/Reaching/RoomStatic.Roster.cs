using Engine;

// Who takes part in the battle. Outside one there is nobody.
public static partial class RoomStatic
{
    private static readonly List<Player> emptyPlayerList = [];
    private static readonly List<FightableCharacter> emptyFightableCharacterList = [];

    /// <summary>Names of friends and foes have the colours of their teams.</summary>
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

    /// <summary>The room's own list, in the order in which the simulation walks it.</summary>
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

    /// <summary>People and robots. The next call fills the same list anew.</summary>
    public static List<Player> GetRealPlayers() => BaseRoom.current?.GetRealPlayers() ?? emptyPlayerList;

    /// <summary>Among the real players; -1 for anybody else.</summary>
    public static int GetPlayerIndex(int playerID) => BaseRoom.current?.GetPlayerIndex(playerID) ?? -1;

    public static bool IsMonsterGroupHead(int groupID, int groupIndex) =>
        BaseRoom.current?.IsMonsterGroupHead(groupID, groupIndex) == true;

    public static Monster? GetTargetMonster(int groupID, int groupIndex) =>
        BaseRoom.current?.GetTargetMonster(groupID, groupIndex);

    public static float GetMonsterHpRatioByFaction(int faction) =>
        BaseRoom.current?.GetMonsterHpRatioByFaction(faction) ?? 0f;

    public static float GetMonsterHpByFaction(int faction) => BaseRoom.current?.GetMonsterHpByFaction(faction) ?? 0f;

    /// <summary>Nobody in the room thinks until everyone who asked for it has called <see cref="UnlockAllCharactersAI"/>.</summary>
    public static void LockAllCharactersAI() => BaseRoom.current?.LockAllCharactersAI();

    public static void UnlockAllCharactersAI() => BaseRoom.current?.UnlockAllCharactersAI();

    public static bool IsLockingCharactersAI() => BaseRoom.current?.IsLockingCharactersAI() == true;

    public static void StartAI() => Room.current?.StartAI();
}
