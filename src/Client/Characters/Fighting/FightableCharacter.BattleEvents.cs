using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

// The character's battle events: delegates for listeners, and methods to override.
public partial class FightableCharacter
{
    public delegate void DamageCorrector(ref int damage, ref string? buffName);

    public delegate void BattleEventHandler(FightContext context);

    public delegate void DeadHandler(FightableCharacter? attacker, FightableCharacter dead);

    public delegate void NewStateHandler(
        string stateName,
        WeaponType weaponType,
        StateFlag stateType,
        string prevStateName
    );

    private readonly BattleEvents battleEvents;

    /// <summary>May reduce damage, and name the buff that absorbed it.</summary>
    public DamageCorrector? damageCorrector;

    /// <summary>Called before <see cref="isDead"/> is updated.</summary>
    public Action<ChangeStatus, int>? onHPChanged;
    public Action<ChangeStatus>? onSPChanged;
    public Action<ChangeStatus>? onTPChanged;
    public Action<ChangeStatus>? onFuryChanged;
    public NewStateHandler? onNewState;
    public BattleEventHandler? onAttacking;
    public BattleEventHandler? onAssistAttacking;
    public BattleEventHandler? onAttacked;
    public BattleEventHandler? onParried;

    /// <summary>Called like <see cref="onAttacked"/>, but only if the character lost HP.</summary>
    public BattleEventHandler? onDamaged;
    public Action? onEnterGrass;
    public Action? onExitGrass;
    public Action<AttackInfo>? onAttackBoxTriggered;
    public Action<FightContext, string, StatusEffectType>? onAttackingBuff;

    /// <summary>Called for each buff that the character gets, with the character that gave it.</summary>
    public Action<FightableCharacter?, string, StatusEffectType>? onBuffAdded;

    /// <summary>Called on the character that gives a buff, with the one that gets it.</summary>
    public Action<FightableCharacter, string, StatusEffectType>? onBuffAdding;

    /// <summary>Loses its listeners at the end of each life; all the others keep theirs.</summary>
    public DeadHandler? onDead;
    public Action? onReceivePuppetGenerated;

    /// <summary>Whether the character is in the state of an attack that keeps its direction.</summary>
    [NotData]
    public bool isAttacking { get; set; }

    /// <summary>True between an attack's first blow and its end.</summary>
    [NotData]
    public bool attackBoxShow { get; set; }

    public virtual WeaponType weaponType => WeaponType.None;
    public virtual WeaponType mainWeaponType => WeaponType.None;

    // The last hits, dealt and taken.
    public FightContext lastAttackingContext => battleEvents.Attacking;
    public FightContext lastAttackedContext => battleEvents.Attacked;

    public void ClearLastAttackingContext() => lastAttackingContext.character = null;

    /// <summary>Called before an attack, for which the character turns and may choose an opponent.</summary>
    public virtual void OnPreAttack(PreAttackContext preAttackContext) =>
        Messenger.Broadcast(MessengerEvents.ON_CHARACTER_ATTACKING, this);

    /// <summary>Called for each blow and each launched projectile.</summary>
    public virtual void OnAttack() => attackBoxShow = true;

    public virtual void OnPostAttack(string stateName, int weaponSlot)
    {
        attackBoxShow = false;
        lockedOpponent = null;
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_CAST, this, 2, 1);
    }

    /// <summary>Called in each step of an attack that hasn't struck yet.</summary>
    public virtual void OnAttackCast(int curFrame, int attackStartFrame)
    {
        if (curFrame <= attackStartFrame && attackStartFrame != 0 && !isDead)
            Messenger.Broadcast(MessengerEvents.ON_PLAYER_CAST, this, curFrame, attackStartFrame);
    }

    /// <summary>Called in each step in which an attack lets the character walk.</summary>
    public virtual void OnFreeMove(LFloat moveSpeed, bool faceToMoveDir) { }

    public virtual void OnStartSkillShow(float shadeDuration, float portraitDelay) { }

    public virtual void OnStopSkillShow() { }

    public virtual void OnStartAssistSkillShow(string skillName, float portraitDelay) { }

    public virtual void OnStopAssistSkillShow() { }

    /// <summary>Called when the character hits another one.</summary>
    public virtual void OnAttacking(
        FightableCharacter defender,
        string attackStateName,
        AttackType attackType,
        AttackSkillType attackSkillType,
        int damage,
        int actualDamage,
        ChangeStatus status
    ) => battleEvents.OnAttacking(defender, attackStateName, attackType, attackSkillType, damage, actualDamage, status);

    /// <summary>Called when another character hits this one.</summary>
    public virtual void OnAttacked(
        FightableCharacter attacker,
        string attackStateName,
        AttackType attackType,
        AttackSkillType attackSkillType,
        int damage,
        int actualDamage,
        ChangeStatus status
    ) => battleEvents.OnAttacked(attacker, attackStateName, attackType, attackSkillType, damage, actualDamage, status);

    /// <summary>Does nothing: every client works out the push of a hit itself, so there is nothing to send.</summary>
    public void SyncFlinchOnHit(LVector3 lookTo, LVector3 moveTo, LFloat moveTime) { }

    /// <summary>Called when a puppet of the character hits another one.</summary>
    public virtual void OnPuppetAttacking(FightContext context) { }

    public void OnParried() => Guard.Tell(onParried, lastAttackedContext, static (tell, context) => tell(context));

    public virtual void OnAttackBoxTriggered(AttackInfo attackInfo) => Guard.Tell(onAttackBoxTriggered, attackInfo);

    /// <summary>Returns the damage that is left after shields and similar effects.</summary>
    public int CorrectDamage(int damage, out int resistedDamage) =>
        battleEvents.CorrectDamage(damage, out resistedDamage);

    public virtual void OnDeadStateBegin() { }

    /// <summary>Called when the state of death has finished, for example to return the character to its pool.</summary>
    public virtual void OnDeadStateEnd() { }

    /// <summary>Adds the status effects that belong to these frames of a state.</summary>
    /// <param name="owner">The character that gets the effects.</param>
    public virtual bool GenerateStatusEffectByStateName(
        string stateName,
        int weaponSlot,
        int prevFrame,
        int curFrame,
        Character owner
    ) => false;

    public virtual void RemoveStatusEffectByStateName(
        string stateName,
        int weaponSlot,
        int prevFrame,
        Character owner
    ) { }

    public virtual int GetBuffLevelByStateName(string stateName) => 1;

    public virtual int GetBuffLevel() => 1;

    /// <summary>Gives the character the status effect of a hit.</summary>
    public bool AddAttackStatusEffect(string effectName, int level, LFloat effectTime, FightableCharacter? maker) =>
        battleEvents.AddAttackStatusEffect(effectName, level, effectTime, maker);

    public void OnAddAttackingBuff(string effectName, StatusEffectType effectType) =>
        Guard.Tell(onAttackingBuff, lastAttackingContext, effectName, effectType);

    /// <summary>Always returns false: no buff damages armour.</summary>
    public bool MakeBuffDamage(FightableCharacter? attacker, string buffName, double buffDamage) => false;

    /// <inheritdoc cref="MakeBuffDamage(FightableCharacter?, string, double)"/>
    public bool MakeBuffDamage(
        FightableCharacter? attacker,
        string buffName,
        double buffDamage,
        out bool armorJustBroken
    ) => armorJustBroken = false;

    /// <summary>
    /// Never adds the buff, since its damage is never dealt, see <see cref="MakeBuffDamage(FightableCharacter?, string,
    /// double)"/>.
    /// </summary>
    public bool AddBuffWithDamage(
        string effectName,
        double buffDamage,
        FightableCharacter? maker,
        out bool armorJustBroken
    ) => battleEvents.AddBuffWithDamage(effectName, buffDamage, maker, out armorJustBroken);

    public override void OnBuffAdding(
        SceneObject? maker,
        string buffName,
        StatusEffectType type,
        string? triggerBuffName
    ) => battleEvents.OnBuffAdding(maker, buffName, type);

    public override void OnBuffAdded(
        SceneObject? maker,
        string buffName,
        StatusEffectType type,
        string? triggerBuffName,
        bool availableFloatingText
    ) => battleEvents.OnBuffAdded(maker, buffName, type, triggerBuffName, availableFloatingText);

    public virtual void OnBuffTagTriggered(StatusEffectShowData data) { }

    public virtual double GetDamageOnRace(Race race) => 0;

    public virtual double GetDamageByRace(Race race) => 0;

    /// <summary>Whether the weapon in a slot has its full strength.</summary>
    public virtual bool IsAwaked(int weaponSlot) => false;

    public void RegisterCharacterListener(ICharactertListener listener) => battleEvents.Register(listener);

    public void UnregisterCharacterListener(ICharactertListener listener) => battleEvents.Unregister(listener);

    protected override void OnStateChanged(BaseState newState, BaseState? previousState)
    {
        base.OnStateChanged(newState, previousState);
        battleEvents.OnStateChanged(newState, previousState);
    }
}
