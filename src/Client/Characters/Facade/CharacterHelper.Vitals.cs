using Engine;
using Lockstep.Math;
using Lua;

// HP, SP and the other values of characters.
public static partial class CharacterHelper
{
    /// <summary>Sets the character's HP to a fraction of the maximum.</summary>
    public static void ChangeCharacterHPByRatio(string name, float ratio)
    {
        if (RoomStatic.GetCharacter(name) is FightableCharacter character)
            ChangeHP(character, (int)(character.maxHP * ratio - character.curHP));
    }

    public static void ChangeCharacterHPByValue(string name, float value)
    {
        if (RoomStatic.GetCharacter(name) is FightableCharacter character)
            ChangeHP(character, (int)value);
    }

    /// <param name="ratio">The value is a fraction of the maximum.</param>
    public static void ChangePlayerHP(string name, LFloat value, bool ratio)
    {
        if (RoomStatic.GetCharacter(name) is Player player)
            ChangeHP(player, (ratio ? value * player.maxHP : value).ToInt());
    }

    public static void SetPlayerHP(int hp) => SetHP(RoomStatic.GetSelfPlayer(), hp);

    public static void SetPlayerSP(int sp) => SetSP(RoomStatic.GetSelfPlayer(), sp);

    /// <summary>Sets the value to a fraction of the current one, not of the maximum.</summary>
    public static void SetPlayerHPByRatio(LFloat ratio)
    {
        if (RoomStatic.GetSelfPlayer() is { } player)
            SetHP(player, (ratio * player.curHP).ToInt());
    }

    /// <inheritdoc cref="SetPlayerHPByRatio"/>
    public static void SetPlayerSPByRatio(LFloat ratio)
    {
        if (RoomStatic.GetSelfPlayer() is { } player)
            SetSP(player, (ratio * player.curSP).ToInt());
    }

    public static void SetPlayerAttrByPlayerID(int playerID, int hp, int sp)
    {
        Player? player = RoomStatic.GetPlayer(playerID);
        SetHP(player, hp);
        SetSP(player, sp);
    }

    public static void IncreaseSelfHPByRatio(float ratio)
    {
        if (RoomStatic.GetSelfPlayer() is { } player)
            ChangeHP(player, (int)(player.maxHP * ratio));
    }

    public static int GetPlayerCurrentHP(int playerID) => GetPlayerHPByPlayerID(playerID);

    public static int GetPlayerHPByPlayerID(int playerID) => RoomStatic.GetPlayer(playerID)?.curHP ?? 0;

    public static int GetPlayerSPByPlayerID(int playerID) => RoomStatic.GetPlayer(playerID)?.curSP ?? 0;

    public static int GetSelfHPValue() => RoomStatic.GetSelfPlayer()?.curHP ?? 0;

    public static float GetSelfHPRatio() => RoomStatic.GetSelfPlayer()?.GetHpRatio() ?? 0f;

    public static float GetMonsterHPRatio(Monster? monster) => monster.OrNone()?.GetHpRatio() ?? 0f;

    public static void UpdateMonsterAttributes(string name, TableHandle data) =>
        (RoomStatic.GetCharacter(name) as Monster)?.UpdateAttributes(data);

    public static void UpdatePlayerInfo(int playerID, TableHandle data) =>
        RoomStatic.GetPlayer(playerID)?.UpdatePlayerData(data);

    public static void UpdatePlayerInfoAndHPSP(int playerID, TableHandle data, int oldSP, int oldHP, int oldMaxHP)
    {
        if (RoomStatic.GetPlayer(playerID) is not { } player)
            return;
        player.UpdatePlayerData(data);
        UpdatePlayerHPSP(player, oldSP, oldHP, oldMaxHP);
    }

    public static void RelivePlayer(int playerID) => BaseRoom.current?.RelivePlayer(playerID);

    public static void ReliveAllPlayers() => BaseRoom.current?.ReliveAllPlayers();

    public static void LevelUp() => RoomStatic.GetSelfPlayer()?.OnLevelUp();

    // These do nothing, but scripts call them: players have no fury.

    public static void SetPlayerFuryRatio(float ratio) { }

    public static void SetPlayerFuryValue(float value) { }

    /// <summary>
    /// Restores a player's HP ratio and SP after new data. If the data has a ratio of HP to recover, that is added
    /// instead of restoring the HP.
    /// </summary>
    internal static void UpdatePlayerHPSP(Player player, int oldSP, int oldHP, int oldMaxHP)
    {
        LFloat recovered = player.playerData.recoverHPRatio;
        if (oldMaxHP >= 1)
        {
            if (recovered == LFloat.zero)
            {
                int kept = ((LFloat)oldHP / oldMaxHP * player.maxHP).ToInt();
                // New data must not kill a player whose share is rounded to 0.
                SetHP(player, Math.Max(kept, Math.Min(oldHP, 1)));
            }
            player.ChangeSP(oldSP - player.curSP, ChangeStatus.RecSPCommon);
        }
        if (recovered > LFloat.zero)
            ChangeHP(player, (recovered * player.maxHP).ToInt());
    }

    private static void ChangeHP(FightableCharacter character, int amount) =>
        character.ChangeHP(amount, null, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);

    private static void SetHP(Player? player, int hp)
    {
        if (player != null)
            ChangeHP(player, hp - player.curHP);
    }

    private static void SetSP(Player? player, int sp) => player?.ChangeSP(sp - player.curSP, ChangeStatus.RecSPCommon);
}
