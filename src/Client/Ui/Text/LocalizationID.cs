/// <summary>Texts that the client itself shows, by their keys.</summary>
public static class LocalizationID
{
    /// <summary>
    /// The key is the constant's own name, through nameof, so renaming a constant also changes its
    /// key, and the stored texts must be renamed with it.
    /// </summary>
    public const string UIBattlePVE_KillBonus = nameof(UIBattlePVE_KillBonus);
    public const string UIBattle_TreasureBoxTip_Locked = nameof(UIBattle_TreasureBoxTip_Locked);
    public const string UIBattle_TreasureBoxTip_Openable = nameof(UIBattle_TreasureBoxTip_Openable);
    public const string UIBattle_OrePointTip = nameof(UIBattle_OrePointTip);
    public const string UIBattle_FlagTip = nameof(UIBattle_FlagTip);
}
