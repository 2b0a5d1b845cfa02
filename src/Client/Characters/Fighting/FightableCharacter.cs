using Engine;

/// <summary>
/// A character that can fight: a player, a monster or a summoned helper. Its functions are divided among the classes of
/// the folder Fighting. They read and change values through the members here, which players, monsters and puppets
/// override.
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

    /// <summary>Handles the hits that the character takes.</summary>
    public Damage? damageCom { get; private set; }

    /// <summary>
    /// The character's side, mostly a <see cref="FactionEnum"/>. A character with 0 has neither friends nor opponents.
    /// </summary>
    public virtual int faction { get; set; }

    public virtual int characterTeam { get; set; } = -1;

    /// <summary>An invisibility buff runs.</summary>
    [NotData]
    public bool cloaking { get; set; }

    /// <summary>Whether the character takes part in a fight. None does outside a battle room.</summary>
    public override bool interactive => RoomStatic.IsInBattleRoom();

    public override bool isBuilding => vantrelManager?.isBuilding == true;

    /// <summary>The character that summoned it, or else the character itself.</summary>
    public virtual FightableCharacter GetOwner() => this;

    public virtual BaseState? GetIdleState() => GetStateByName("Idle");

    /// <param name="force">Without effect.</param>
    public void ChangeToIdleState(bool force) => ChangeActiveState(GetIdleState());

    /// <summary>Sets up the character's position and movement after it was placed in the room.</summary>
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

    public override void OnDespawned(SpawnPool? pool)
    {
        onDead = null;
        lockedOpponent = null;
        headInfo = null;
        headIcon = "";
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

    /// <summary>
    /// Teleports a character that has fallen out of the map back to the ground, or kills it if there is none.
    /// </summary>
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

    /// <summary>Resets what the previous life left behind. The pool has already restored the template's data.</summary>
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
        damageGlow.Forget();
        attackController?.Reset();
        vantrelManager?.BeginLife();
    }
}
