using System.Globalization;
using Engine;
using Lua;

// What the scripts know of players and hand over.
public static partial class CharacterHelper
{
    /// <summary>How gained experience reads.</summary>
    private const string BonusFormat = "+{0}";

    public static void SetPlayerLuaDataByCharacter(SceneObject? character, TableHandle? playerInfo) =>
        character.OrNone()?.GetComponent<Player>()?.SetLuaData(playerInfo);

    public static void SetPlayerInfoByCharacter(
        SceneObject? character,
        TableHandle? playerInfo,
        TableHandle? options
    ) => Initialize(character.OrNone()?.GetComponent<Player>(), playerInfo, options);

    public static void SetPlayerInfo(string name, TableHandle? playerInfo, TableHandle? options) =>
        Initialize(RoomStatic.GetCharacter(name) as Player, playerInfo, options);

    public static void SwitchTutorialPlayerInfo(TableHandle data) =>
        RoomStatic.GetSelfPlayer()?.SwitchTutorialPlayerInfo(data);

    public static void SetSelfPlayerComboCount(int count) => RoomStatic.GetSelfPlayer()?.comboCount = count;

    /// <summary>Tells of it; only what the player on this machine gains floats above its head.</summary>
    public static void OnPlayerExpChanged(int playerID, int curEXP, int maxEXP, int changeEXP)
    {
        if (changeEXP > 0 && RoomStatic.IsSelfPlayer(playerID) && RoomStatic.GetPlayer(playerID) is { } player)
            Messenger.Broadcast(
                MessengerEvents.ON_SHOW_FLOATING_CHARGOLDTIPS,
                (FightableCharacter)player,
                "",
                string.Format(CultureInfo.InvariantCulture, BonusFormat, changeEXP)
            );
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_EXP_CHANGED, playerID, curEXP, maxEXP);
    }

    /// <summary>Players take their skills from their own data; scripts call this all the same.</summary>
    public static void InitPlayerSkillData(int playerID, TableHandle skillIDs) { }

    private static void Initialize(Player? player, TableHandle? playerInfo, TableHandle? options)
    {
        if (player != null && playerInfo != null)
            player.Initialize(playerInfo, options);
    }
}
