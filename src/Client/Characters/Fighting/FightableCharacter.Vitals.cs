using Engine;
using Lockstep;
using Lockstep.Math;

// Attributes, and the only way by which HP, SP and TP change.
public partial class FightableCharacter
{
    private readonly Vitals vitals;

    [Data]
    private int myMaxHP = 100;

    public virtual int level { get; set; } = 1;
    public virtual int curHP
    {
        get;
        set
        {
            SimulatedState.Touch("HP");
            field = value;
        }
    } = 100;
    public virtual int curSP
    {
        get;
        set
        {
            SimulatedState.Touch("SP");
            field = value;
        }
    }
    public virtual int curTP
    {
        get;
        set
        {
            SimulatedState.Touch("TP");
            field = value;
        }
    }

    [NotData]
    public virtual int maxHP
    {
        get => myMaxHP;
        set
        {
            if (value != myMaxHP)
                Messenger.Broadcast(MessengerEvents.ON_CHARACTER_MAXHP_CHANGED, this, value);
            myMaxHP = value;
        }
    }

    public virtual int maxSP { get; set; }
    public virtual int maxTP { get; set; }
    public virtual int attack { get; set; } = 1;
    public virtual int defence { get; set; }

    [Unread]
    public virtual int crit { get; set; }

    [Unread]
    public virtual LFloat critResist { get; set; }

    /// <summary>The fraction by which the cooldowns of skills are shortened.</summary>
    public virtual LFloat cdTimeBonus { get; set; }

    [Unread]
    public virtual LFloat skillCDRecBonus { get; set; }

    [Unread]
    public virtual CharacterGender gender { get; set; }

    /// <summary>The level of its AI's strategy, from 0 on.</summary>
    public virtual int strategyLevel
    {
        get;
        set => field = Math.Max(value, 0);
    }

    /// <summary>How strongly hits push the character.</summary>
    public LFloat flinchFactor { get; set; } = LFloat.one;

    /// <summary>How strongly its next hit pushes others.</summary>
    public LFloat floatFactor { get; set; } = LFloat.one;

    [NotData]
    public bool isDead { get; set; }

    public bool isSPLocked { get; private set; }

    /// <summary>Changes the HP within their limits, and returns by how many they changed.</summary>
    /// <param name="maker">The character that causes the change; null for the environment.</param>
    /// <param name="buffName">The effect behind it, if any.</param>
    /// <param name="ignoreDeadState">The character doesn't enter its state of death: the caller does that.</param>
    /// <param name="minHP">The HP don't fall below this.</param>
    public int ChangeHP(
        int amount,
        FightableCharacter? maker,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState,
        int minHP
    ) => vitals.ChangeHP(amount, maker, status, buffName, ignoreDeadState, minHP);

    /// <inheritdoc cref="ChangeHP(int, FightableCharacter?, ChangeStatus, string?, bool, int)"/>
    /// <param name="ignoreRecBonus">Without effect, as is <paramref name="force"/>.</param>
    public int ChangeHP(
        int amount,
        FightableCharacter? maker,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState,
        int minHP,
        bool ignoreRecBonus,
        bool force
    ) => vitals.ChangeHP(amount, maker, status, buffName, ignoreDeadState, minHP);

    /// <inheritdoc cref="ChangeHP(int, FightableCharacter?, ChangeStatus, string?, bool, int)"/>
    /// <param name="isSyncing">Without effect, as are the synced values and <paramref name="ignoreRecBonus"/>.</param>
    public int ChangeHP(
        int amount,
        FightableCharacter? maker,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState,
        bool isSyncing,
        int syncedHP,
        int? syncedChange,
        int minHP,
        bool ignoreRecBonus
    ) => vitals.ChangeHP(amount, maker, status, buffName, ignoreDeadState, minHP);

    /// <inheritdoc cref="ChangeHP(int, FightableCharacter?, ChangeStatus, string?, bool, int)"/>
    public int ChangeHPDefensively(
        int amount,
        FightableCharacter? maker,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState,
        int minHP
    ) => vitals.ChangeHP(amount, maker, status, buffName, ignoreDeadState, minHP);

    public void ChangeSP(int amount, ChangeStatus status) => vitals.ChangeSP(amount, status);

    public void ChangeTP(int amount, ChangeStatus status) => vitals.ChangeTP(amount, status);

    public void LockSP(bool locked) => isSPLocked = locked;

    /// <summary>Takes all HP, without a floating text and without an attacker.</summary>
    public void Kill(bool ignoreDeadState) => vitals.Kill(ignoreDeadState);

    public float GetHpRatio() => maxHP < 1 ? 0f : (float)curHP / maxHP;

    public int CalcActualSPCost(SkillInitiativeData skillData) => skillData.spRequirement;

    // The steps of a change, in this order.

    public virtual void OnHPPreChanged(ChangeStatus status, int change) => Guard.Tell(onHPChanged, status, change);

    public virtual void OnHPChanged(int change) => vitals.OnHPChanged();

    /// <param name="value">The requested change, which may be more than the HP that were left.</param>
    public virtual void OnDamaged(
        FightableCharacter? attacker,
        int value,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState,
        int lastHP
    ) => vitals.OnDamaged(attacker, value, status, buffName, ignoreDeadState);

    public virtual void OnTreated(double value, ChangeStatus status, string? buffName) =>
        vitals.OnTreated(value, status, buffName);

    public virtual void OnSPChanged(int changeValue, ChangeStatus status) => vitals.OnSPChanged(changeValue, status);

    public virtual void OnTPChanged(int changeValue, ChangeStatus status) => vitals.OnTPChanged(changeValue, status);

    /// <summary>Whether this machine shows no floating text for a change of HP.</summary>
    public virtual bool IgnoreHPFloatingText(FightableCharacter? maker) =>
        !maker.IsAlive() && !RoomStatic.IsSelfPlayer(this as Player);

    public void BroadcasHPFloatingText(HPChangeArgs args) =>
        Messenger.Broadcast(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, this, args);

    public void BroadcasAndSyncHPFloatingText(HPChangeArgs args) => BroadcasHPFloatingText(args);

    /// <summary>The effect that the floating text shows if a change has several.</summary>
    public static HPChangeEffect StatusToEffect(ChangeStatus status) => Vitals.ToEffect(status);
}
