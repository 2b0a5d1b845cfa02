using Engine;
using Lockstep.Math;

/// <summary>Somebody who can fight: a player, a monster or a summoned helper.</summary>
public partial class FightableCharacter : Character
{
    private VantrelManager? vantrelManager;

    /// <summary>The character's own invincibility, which states may replace for a while.</summary>
    public InvincibleStatusMask globalInvicibleStatus;

    [NotData]
    public InvincibleStatusMask invincibleStatusMask { get; set; }

    public CharacterStatusMask statusMask { get; private set; }

    [NotData]
    public bool isDead { get; set; }

    /// <summary>The side, mostly a <see cref="FactionEnum"/>. Who has 0 is nobody's friend and nobody's foe.</summary>
    public virtual int faction { get; set; }

    /// <summary>As long as it can fight, the only opponent that the character looks for.</summary>
    public virtual FightableCharacter? lockedOpponent { get; set; }

    /// <summary>All that is added at the moment.</summary>
    public CharacterEnhancement enhancement { get; } = new();

    public void SetLockedOppponent(FightableCharacter? opponent) => lockedOpponent = opponent;

    public void RestoreInvinbleStatus() => invincibleStatusMask = globalInvicibleStatus;

    public void AddStatus(CharacterStatusMask mask) => statusMask |= mask;

    public void RemoveStatus(CharacterStatusMask mask) => statusMask &= ~mask;

    /// <summary>True when any of them holds.</summary>
    public bool ContainsStatus(CharacterStatusMask mask) => (statusMask & mask) != 0;

    public virtual LFloat GetAdjustedMoveSpeed(LFloat moveSpeed) => moveSpeed * (LFloat.one + enhancement.moveSpeedEnh);

    /// <summary>Shows or hides the effects that the character always has about it.</summary>
    public virtual void EnableBaseFXs(bool enabled) { }

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        vantrelManager?.DoUpdate();
        UpdatePauseFrame();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        vantrelManager = GetComponent<VantrelManager>();
        RestoreInvinbleStatus();
    }
}
