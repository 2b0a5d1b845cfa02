using Engine;
using Lockstep.Math;
using Lua;
using StatusEffectNameSpace;

// Skills, the buffs that come with them, and the direction of attacks.
public partial class Player
{
    private readonly PlayerSkills skills;
    private readonly PlayerAim aim;

    /// <summary>
    /// The largest angle between the move direction and a target to lock: authored in degrees, replaced by the cosine
    /// on creation.
    /// </summary>
    public LFloat lockingDegreeThreshold = 30;

    public Action<bool>? onEnableBaseFXs;

    /// <summary>The cooldowns of the player's skills.</summary>
    public CooldownStatus cooldown => skills.Cooldown;

    /// <summary>The skill whose state it entered last.</summary>
    public SkillInitiativeData curAttackSkillData => skills.Current;

    public void SetupSkillData() => skills.Setup();

    /// <summary>Passes a skill's rules for locking an opponent on to the state of its attack.</summary>
    public virtual void InitSkillLockInfo(SkillInitiativeData data)
    {
        if (GetStateByName(data.stateName) is AttackStateEx attack)
            attack.TakeLockInfo(data);
    }

    /// <param name="isRelive">Without effect.</param>
    public void GenerateInitialBuffs(bool isRelive) => skills.AddPassiveBuffs();

    public void GenerateStatusEffectByPassiveSkills(bool isRelive) => skills.AddPassiveBuffs();

    public void RegenerateInitialBuffs() => skills.RenewPassiveBuffs();

    public void SwitchTutorialPlayerInfo(TableHandle lt) => skills.SwitchTutorialPlayer(lt);

    /// <summary>Called when the player enters the state of a skill.</summary>
    public void OnChangeToSkillState(SkillInitiativeData data)
    {
        if (data.IsValid())
            curAttackSkillData.CopyFrom(data);
    }

    public override void OnCastSkill(string skillStateName, bool castManually) => skills.OnCast(skillStateName);

    public override bool GenerateStatusEffectByStateName(
        string stateName,
        int weaponSlot,
        int prevFrame,
        int curFrame,
        Character owner
    ) => skills.AddStateBuffs(stateName, prevFrame, curFrame, owner);

    public override int GetBuffLevelByStateName(string stateName) =>
        skills.GetLevel(stateName) ?? base.GetBuffLevelByStateName(stateName);

    public override LFloat GetBuffTimeBonus(string effectName) => skills.GetBuffTimeBonus(effectName);

    public override bool TestAdditionalStatusEffectImmnueImpl(string effectName) => skills.IsImmune(effectName);

    public override bool OnTestImmune(StatusEffectEx buff) =>
        base.OnTestImmune(buff) || GetComponent<MonsterPlayer>()?.immuneBuffs.Contains(buff.name) == true;

    public override bool IsAwaked(int weaponSlot) => skills.IsAwaked(weaponSlot) ?? base.IsAwaked(weaponSlot);

    public override void EnableBaseFXs(bool enabled) => Guard.Tell(onEnableBaseFXs, enabled);

    public override void OnPreAttack(PreAttackContext preAttackContext)
    {
        base.OnPreAttack(preAttackContext);
        LookAtTarget(preAttackContext);
    }

    public override void OnAttacking(
        FightableCharacter defender,
        string attackStateName,
        AttackType attackType,
        AttackSkillType attackSkillType,
        int damage,
        int actualDamage,
        ChangeStatus status
    )
    {
        if (isSelf)
            Messenger.Broadcast(MessengerEvents.ON_SELF_PLAYER_ATTACKING, (int)status);
        base.OnAttacking(defender, attackStateName, attackType, attackSkillType, damage, actualDamage, status);
    }

    public override void OnAttacked(
        FightableCharacter attacker,
        string attackStateName,
        AttackType attackType,
        AttackSkillType attackSkillType,
        int damage,
        int actualDamage,
        ChangeStatus status
    )
    {
        base.OnAttacked(attacker, attackStateName, attackType, attackSkillType, damage, actualDamage, status);
        if (isSelf && damage > 0)
            Messenger.Broadcast(MessengerEvents.ON_SELF_PLAYER_ATTACKED, true);
    }

    /// <summary>Always gives 0, but scripts call it: no attack damages TP.</summary>
    public void GetDragonAttackInfo(out float tpDamage, out float efficiency) => tpDamage = efficiency = 0f;

    /// <summary>
    /// Turns the player in the direction of its aim, or else to an opponent, or else in its move direction.
    /// </summary>
    public void LookAtTarget(PreAttackContext context) => aim.LookAtTarget(context);

    public bool TryLockTarget(PreAttackContext context) => aim.TryLockTarget(context);

    public override void OnFreeMove(LFloat moveSpeed, bool faceToMoveDir) => aim.OnFreeMove(moveSpeed, faceToMoveDir);

    public bool IsInLockingDegree(Lockstep.Collision.KvTransform target) => aim.IsInLockingDegree(target);

    /// <summary>Lets the camera keep the locked opponent in view.</summary>
    public bool AssistRotateOnRunWithOppo(bool isDodging) =>
        lockedOpponent.IsAlive()
        && GameMainCamera.Instance.DoRunRotOppo(Transform, lockedOpponent.Transform, isDodging);

    /// <summary>Lets the camera follow a run to the side.</summary>
    public void AssistRotateOnRun(Vector3 lastPos, Vector3 deltaMove)
    {
        Vector2 axis = InputManager.moveAxis;
        if (axis.x == 0f || deltaMove.Magnitude == 0f)
            return;
        float share = Vector3.Distance(lastPos, Transform.Position) / deltaMove.Magnitude;
        GameMainCamera.Instance.DoRunRot(axis.Normalized.x * share);
    }
}
