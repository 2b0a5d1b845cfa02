public static partial class ScriptTypes
{
    private static Type[] Combat =>
        [
            typeof(AttackEffectItem),
            typeof(AttackBoxBuffInfo),
            typeof(StatusEffectInfo),
            typeof(StatusEffectBonusEffect),
            typeof(BuffTimeBonus),
            typeof(AttackType),
            typeof(AttackSkillType),
            typeof(SkillShapType),
            typeof(DodgeType),
            typeof(BattleKeyType),
            typeof(CharacterFindMode),
            typeof(AutoLockInfo),
            typeof(LockingPreference),
        ];
}
