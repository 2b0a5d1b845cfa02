using Lockstep.Math;

public static partial class CharacterHelper
{
    /// <summary>
    /// After new data for a player: it keeps its share of the HP, and its SP, unless the data gives it a share of its own.
    /// </summary>
    internal static void UpdatePlayerHPSP(Player player, int oldSP, int oldHP, int oldMaxHP)
    {
        LFloat recovered = player.playerData.recoverHPRatio;
        if (oldMaxHP >= 1)
        {
            if (recovered == LFloat.zero)
                ChangeHP(player, ((LFloat)oldHP / oldMaxHP * player.maxHP).ToInt() - player.curHP);
            player.ChangeSP(oldSP - player.curSP, ChangeStatus.RecSPCommon);
        }
        if (recovered > LFloat.zero)
            ChangeHP(player, (recovered * player.maxHP).ToInt());
    }

    private static void ChangeHP(FightableCharacter character, int amount) =>
        character.ChangeHP(amount, null, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);
}
