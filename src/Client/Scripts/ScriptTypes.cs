using Engine;
using Lockstep.Math;
using Lua;

/// <summary>What scripts may use of the client. Nothing else is open to them.</summary>
public static class ScriptTypes
{
    private static readonly Type[] all =
    [
        typeof(LFloat),
        typeof(LVector3),
        typeof(LQuaternion),
        typeof(Vector3),
        // Game data
        typeof(SkillDataManager),
        typeof(SkillDataManager.SkillKey),
        typeof(SkillBasicData),
        typeof(SkillInitiativeData),
        typeof(SkillPassiveData),
        typeof(SkillPassiveData.EffectInfo),
        typeof(SkillAIData),
        typeof(SkillAIData.DistanceInfo),
        typeof(AttackEffectItem),
        typeof(AttackBoxBuffInfo),
        typeof(StatusEffectInfo),
        typeof(StatusEffectBonusEffect),
        typeof(BuffTimeBonus),
        typeof(BaseFXConfig),
        typeof(MonsterDataManager),
        typeof(MonsterData),
        typeof(MonsterSkillData),
        typeof(MonsterHeroCorrectionData),
        typeof(PuppetDataManager),
        typeof(PuppetData),
        typeof(NpcDataManager),
        typeof(NpcData),
        typeof(ItemDataManager),
        typeof(ItemData),
        typeof(PropertyDataManager),
        typeof(PropertyDataManager.PropertyData),
        typeof(DataManager),
        typeof(UIDataManager),
        typeof(GuideBoardDataManager),
        typeof(AttackType),
        typeof(AttackSkillType),
        typeof(SkillShapType),
        typeof(DodgeType),
        typeof(BattleKeyType),
        typeof(Race),
        typeof(CharacterGender),
        typeof(CharacterWeight),
        typeof(FXBindType),
        // Network
        typeof(KorlinkClientManager),
        typeof(KorlinkClient),
        typeof(KorlinkClientSocketIO),
        typeof(NetworkProtocol),
        typeof(KetamaHashHelper),
        typeof(JsonObject),
        typeof(JsonArray),
        // Settings and helpers
        typeof(GameSettings),
        typeof(GameConfig),
        typeof(GameConfig.GameVersionConfig),
        typeof(GameConfig.LuaConfig),
        typeof(Const),
        typeof(UtilEx),
        typeof(CharacterFindMode),
        typeof(AutoLockInfo),
        typeof(LockingPreference),
        typeof(TimeInfoManager),
        typeof(CustomQueue),
        typeof(QueueHelper),
        typeof(GCHelper),
        typeof(LuaFunctionHelper),
        typeof(BathStateProvider),
        typeof(CharacterHelper),
    ];

    public static void Register(Binder binder)
    {
        foreach (Type type in all)
            binder.Register(type);
    }
}
