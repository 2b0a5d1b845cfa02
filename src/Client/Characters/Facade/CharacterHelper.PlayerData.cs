using System.Globalization;
using Engine;
using Lua;

// The data of players that scripts set.
public static partial class CharacterHelper
{
    /// <summary>The format of the text for gained experience.</summary>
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

    /// <summary>Broadcasts the change. A gain of the player on this machine also floats above its head.</summary>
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

    /// <summary>Does nothing, but scripts call it: players take their skills from their own data.</summary>
    public static void InitPlayerSkillData(int playerID, TableHandle? skillIDs) { }

    private static void Initialize(Player? player, TableHandle? playerInfo, TableHandle? options)
    {
        if (player != null && playerInfo != null)
            player.Initialize(playerInfo, options);
    }
}
