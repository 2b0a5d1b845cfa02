using Engine;
using Korvane;
using Lockstep.Math;

/// <summary>
/// A helper that a character summoned. It fights on its owner's side, and its hits count for the owner.
/// </summary>
public class Puppet : FightableCharacter
{
    private Remembered<FightableCharacter> summoner;

    [NotData]
    public int puppetID { get; set; }

    /// <summary>Null once the owner is gone.</summary>
    [NotData]
    public FightableCharacter? owner
    {
        get => summoner.OrNone();
        set => summoner = value;
    }

    [NotData]
    public bool dieWithOwner { get; set; }

    /// <summary>The owner's state that its hits count for; empty for none.</summary>
    [NotData]
    public string attackDetailState { get; set; } = "";

    public override int faction
    {
        get => Leader?.faction ?? base.faction;
        set => base.faction = value;
    }

    public override int characterTeam
    {
        get => Leader?.characterTeam ?? base.characterTeam;
        set => base.characterTeam = value;
    }

    public override int effectRepositoryFlag => base.effectRepositoryFlag | (int)StatusEffectRepositoryFlag.Puppet;
    public override bool canFallOnDead => true;

    /// <summary>Whose side it is on: the owner, or after him whoever commands it.</summary>
    private FightableCharacter? Leader =>
        owner ?? (summoner != null && superior != this ? superior as FightableCharacter : null);

    /// <summary>The character that summoned the puppet; if that is a puppet as well, the topmost owner.</summary>
    public override FightableCharacter GetOwner() => Leader.OrNone()?.GetOwner() ?? base.GetOwner();

    public override int GetBuffLevelByStateName(string stateName) =>
        owner.IsAlive() && attackDetailState != ""
            ? owner.GetBuffLevelByStateName(attackDetailState)
            : base.GetBuffLevelByStateName(stateName);

    /// <summary>Adds a subordinate to the puppet's owner, or to the puppet itself if it has none.</summary>
    public override void AddSubordinate(Character sub)
    {
        if (owner.IsAlive())
            owner.AddSubordinate(sub);
        else
            base.AddSubordinate(sub);
    }

    /// <summary>Who is left alone stays on the same side. Its own one doesn't change while it serves somebody.</summary>
    public override void SetSuperior(Character? sup)
    {
        if (sup == null || owner == null)
            (base.faction, base.characterTeam) = (faction, characterTeam);
        if (owner == null)
            summoner = null;
        base.SetSuperior(sup);
    }

    /// <summary>Binds it to its owner and brings it into the room.</summary>
    /// <param name="owner">
    /// The puppet's HP and attack are fractions of the owner's. Without an owner it keeps the template's.
    /// </param>
    /// <param name="ownerBuffLevel">Without effect: the owner is asked each time.</param>
    public void Setup(
        PuppetData? data,
        FightableCharacter? owner,
        bool dieWithOwner,
        string attackDetailState,
        int ownerBuffLevel
    )
    {
        LeaveOwner();
        this.dieWithOwner = dieWithOwner;
        this.owner = owner;
        this.attackDetailState = attackDetailState;
        if (data == null)
            return;
        puppetID = data.puppetID;
        flinchFactor = LFloat.one;
        if (owner.IsAlive())
            Follow(owner, data);
        curHP = maxHP;
        RoomStatic.AddCharacter(this);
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
        base.OnAttacking(defender, attackStateName, attackType, attackSkillType, damage, actualDamage, status);
        if (!owner.IsAlive() || attackDetailState == "")
            return;
        // Written again, since hits that listeners caused may have overwritten it.
        FightContext context = lastAttackingContext;
        context.character = defender;
        context.selfState = attackDetailState;
        context.opponentState = defender.GetCurrentStateName();
        context.Write(by: this, attackType, attackSkillType, damage, actualDamage, status);
        owner.OnPuppetAttacking(context);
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
        if (RoomStatic.IsSelfPlayer(attacker as Player))
            Messenger.Broadcast(MessengerEvents.ON_BATTLE_UI_MONSTER_ATTACKED, (FightableCharacter)this, isDead);
    }

    public override void OnDeadStateEnd()
    {
        base.OnDeadStateEnd();
        if (World.Pools.Find(PoolKey.PUPPET)?.Despawn(SceneObject) != true)
            SceneObject.Destroy();
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        LeaveOwner();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        isFloatingCharInfoEnabled = true;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (GameManager.Instance?.mainSettings.testScene == true)
            RoomStatic.AddCharacter(this);
    }

    private void Follow(FightableCharacter owner, PuppetData data)
    {
        level = owner.level;
        maxHP = (int)(data.hpOfOwner * owner.maxHP);
        attack = (int)(data.attackOfOwner * owner.attack);
        owner.AddSubordinate(this);
        owner.onDead += OnOwnerDead;
    }

    private void LeaveOwner()
    {
        owner?.onDead -= OnOwnerDead;
        owner = null; // Or it would stay on his side.
        superior.RemoveSubordinate(this);
    }

    private void OnOwnerDead(FightableCharacter? attacker, FightableCharacter dead)
    {
        if (dieWithOwner && this.IsAlive())
            Kill(ignoreDeadState: false);
    }
}
