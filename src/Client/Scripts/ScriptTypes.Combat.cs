/*
 * Lists the attack, skill and status effect types that scripts may use. Topics hands the list to
 * the set all, from which Register binds each type and Contains answers.
 */
using StatusEffectNameSpace;

public static partial class ScriptTypes
{
    /// <summary>
    /// Listing a type also lets EmptySlots null its public static writable fields of delegate,
    /// FunctionHandle or TableHandle type. Inherited static fields don't count, since GetFields
    /// returns only those that the type itself declares.
    /// </summary>
    private static Type[] Combat =>
        [
            typeof(FightContext),
            typeof(ChangeStatus),
            typeof(AttackFlag),
            typeof(StateFlag),
            typeof(StatusEffectType),
            typeof(BuffType),
            typeof(AttackEffectItem),
            typeof(AttackBoxBuffInfo),
            typeof(StatusEffectInfo),
            typeof(StatusEffectBonusEffect),
            typeof(BuffTimeBonus),
            typeof(StatusEffectDataManager),
            typeof(StatusEffectData),
            typeof(StatusEffectShowData),
            typeof(StageRandomEffectData),
            typeof(BuffForEffectStateData),
            typeof(TimeBonusBuffData),
            typeof(BuffAssistData),
            typeof(StatusController),
            typeof(StatusEffect),
            typeof(StatusEffectEx),
            typeof(AttackType),
            typeof(AttackSkillType),
            typeof(SkillShapType),
            typeof(DodgeType),
            typeof(BattleKeyType),
            typeof(BattleKeyState),
            typeof(CharacterFindMode),
            typeof(AttackInfo),
            typeof(AutoLockInfo),
            typeof(LockingPreference),
        ];
}
