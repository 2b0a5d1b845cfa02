using Engine;

/// <summary>
/// Somebody who can fight: a player, a monster or a summoned helper. What it does is divided among the classes of the
/// folder Fighting. They read and change values through the members here, which players, monsters and puppets override.
/// </summary>
public partial class FightableCharacter : Character
{
    private readonly HitStop hitStop;
    private readonly StateGuard stateGuard;
    private VantrelManager? vantrelManager;

    public FightableCharacter()
    {
        hitStop = new(this);
        stateGuard = new(this);
        vitals = new(this);
        immunities = new(this);
        battleEvents = new(this);
        damageGlow = new(this);
    }

    /// <summary>What receives the character's hits.</summary>
    public Damage? damageCom { get; private set; }

    /// <summary>The side, mostly a <see cref="FactionEnum"/>. Who has 0 is nobody's friend and nobody's foe.</summary>
    public virtual int faction { get; set; }

    public virtual int characterTeam { get; set; } = -1;

    /// <summary>An invisibility buff runs.</summary>
    [NotData]
    public bool cloaking { get; set; }

    /// <summary>Whether the character takes part in a fight; nobody does outside a room.</summary>
    public override bool interactive => RoomStatic.IsInBattleRoom();

    public override bool isBuilding => vantrelManager?.isBuilding == true;

    /// <summary>Who answers for it: the character itself, unless somebody summoned it.</summary>
    public virtual FightableCharacter GetOwner() => this;

    public virtual BaseState? GetIdleState() => GetStateByName("Idle");

    /// <param name="force">Without effect on where it leads.</param>
    public void ChangeToIdleState(bool force) => ChangeActiveState(GetIdleState());

    /// <summary>Takes its place in the room, once it was put somewhere.</summary>
    public void InitController()
    {
        cloaking = false;
        InitPos();
        moveAgent?.DoInit();
    }

    /// <summary>Lets the move keys move the character, or not. Only players walk by keys.</summary>
    public virtual void SetMovable(bool movable) { }

    /// <summary>Freezes the animation for some simulated steps.</summary>
    public void PuaseFrame(int frames) => hitStop.Begin(frames);

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (!HasTurn)
            return;
        vantrelManager?.DoUpdate();
        CatchFall();
        hitStop.Update();
    }

    public override void OnSpawned(SpawnPool pool)
    {
        BeginLife();
        base.OnSpawned(pool);
    }

    public override void OnDespawned(SpawnPool pool)
    {
        onDead = null;
        lockedOpponent = null;
        ClearProjectiles();
        base.OnDespawned(pool);
        vantrelManager?.EndLife();
        RoomStatic.RemoveCharacter(this);
    }

    protected override bool ChangeStateHandler(BaseState? current, BaseState requested, out BaseState? final) =>
        stateGuard.Redirect(current, requested, out final);

    protected override void OnCreated()
    {
        base.OnCreated();
        damageCom = GetComponent<Damage>();
        vantrelManager = GetComponent<VantrelManager>();
        RestoreInvinbleStatus();
    }

    protected override void OnDestroyed()
    {
        ClearProjectiles();
        base.OnDestroyed();
        RoomStatic.RemoveCharacter(this);
    }

    /// <summary>Whoever has fallen out of the world is brought back, or dies without a word.</summary>
    private void CatchFall()
    {
        if (
            GameGlobalSettings.Instance is { } settings
            && transform3D.position.y < settings.characterOptions.charcterSafePosY
            && IsValid()
            && moveAgent?.TeleportSafe() != true
        )
            Kill(ignoreDeadState: false);
    }

    /// <summary>Whatever an earlier life left behind goes. The data is the template's again already.</summary>
    private void BeginLife()
    {
        isDead = false;
        isSPLocked = false;
        isAttacking = attackBoxShow = false;
        statusMask = CharacterStatusMask.None;
        invincibleStatusMaskAlways = InvincibleStatusMask.None;
        attackFlagStatus = 0;
        RestoreInvinbleStatus();
        ForgetLastFight();
        hitStop.Reset();
        immunities.Reset();
        enhancements.Reset();
        battleEvents.Reset();
        damageGlow.Reset();
        attackController?.Reset();
        vantrelManager?.BeginLife();
    }
}
