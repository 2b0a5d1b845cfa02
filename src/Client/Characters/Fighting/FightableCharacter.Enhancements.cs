using Lockstep.Math;
using StatusEffectNameSpace;

// Bonuses on the character's values.
public partial class FightableCharacter
{
    private readonly Enhancements enhancements = new();

    /// <summary>All that effects add to the character's strength at the moment.</summary>
    public CharacterEnhancement enhancement => enhancements.Total;

    /// <summary>Added to its hits until the next change of state.</summary>
    public CharacterEnhancement attackingEnhancement => enhancements.Attacking;

    /// <summary>The values are read now. After a change, register the record again.</summary>
    public void RegisterEnhancement(string key, CharacterEnhancement enh) => enhancements.Register(key, enh);

    public void UnregisterEnhancement(string key) => enhancements.Unregister(key);

    public void AddAttackingEnhancement(CharacterEnhancement enh) => attackingEnhancement.Merge(enh);

    public void RegisterBattleEnhancement(string key, BattleEnhancementLogic logic) =>
        enhancements.RegisterBattle(key, logic);

    public void UnregisterBattleEnhancement(string key) => enhancements.UnregisterBattle(key);

    /// <summary>What effects add to the character's strength for one hit only.</summary>
    /// <param name="isAttacking">The character deals it; otherwise it takes it.</param>
    /// <param name="enh">Gets the sum.</param>
    /// <param name="data">The buff that the HUD names.</param>
    /// <param name="tagData">The buff that shows as a tag.</param>
    public void CalcBattleEnhancement(
        bool isAttacking,
        AttackInfo context,
        FightableCharacter other,
        AttackDetailFlag attackDetailFlag,
        CharacterEnhancement enh,
        out StatusEffectShowData? data,
        out StatusEffectShowData? tagData
    ) => enhancements.CalcBattle(isAttacking, context, other, attackDetailFlag, enh, out data, out tagData);

    /// <summary>Keeps a reference to the array, so that later changes to it count.</summary>
    public void RegisterExtraBuffTimeBonusRef(string key, TimeBonusBuffData[]? infos) =>
        enhancements.RegisterTimeBonus(key, infos);

    public void UnregisterExtraBuffTimeBonusRef(string key) => enhancements.UnregisterTimeBonus(key);

    /// <summary>How much longer an effect lasts, through other effects.</summary>
    public LFloat GetExtraBuffTimeBonus(string effectName) => enhancements.GetTimeBonus(effectName);

    /// <summary>How much longer an effect lasts, by the character's own data.</summary>
    public virtual LFloat GetBuffTimeBonus(string effectName) => LFloat.zero;

    public virtual LFloat GetAdjustedMoveSpeed(LFloat moveSpeed) => moveSpeed * (LFloat.one + enhancement.moveSpeedEnh);

    public virtual LFloat GetAdjustedFoodPickRadius(LFloat baseRadius) =>
        baseRadius + enhancement.foodAutoPickRadiusEnh;
}
