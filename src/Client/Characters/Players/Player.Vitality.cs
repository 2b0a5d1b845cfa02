using Engine;
using Lockstep.Math;

// Wounds, death and return, and what a player picks up.
public partial class Player
{
    private readonly PlayerVitality vitality;
    private readonly PlayerPickups pickups;

    /// <summary>The effect that it comes back with.</summary>
    public string statusEffectOnRelive = "";

    /// <summary>Hears of the HP of the player on this machine, as a part of all.</summary>
    public SelfHPRatioDelegate? selfHPRatioDelegate;

    public Action? onDeadStateEnd;

    /// <summary>The food that it holds to use later; 0 for none.</summary>
    [NotData]
    public int curPropFoodID { get; set; }

    /// <summary>Where the player ate its last rune.</summary>
    [NotData]
    public LVector3 lastGetRunePos { get; set; }

    public override void OnHPChanged(int change)
    {
        base.OnHPChanged(change);
        vitality.OnHPChanged(change);
    }

    public override void OnSPChanged(int changeValue, ChangeStatus status)
    {
        base.OnSPChanged(changeValue, status);
        vitality.OnSPChanged();
    }

    public override void OnDamaged(
        FightableCharacter? attacker,
        int value,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState,
        int lastHP
    )
    {
        base.OnDamaged(attacker, value, status, buffName, ignoreDeadState, lastHP);
        vitality.OnDamaged();
    }

    public override void OnDeadStateBegin()
    {
        base.OnDeadStateBegin();
        cloak.LeaveAllGrass();
    }

    public override void OnDeadStateEnd()
    {
        base.OnDeadStateEnd();
        vitality.OnDeadStateEnd();
    }

    /// <summary>Brings a dead player back, once its dead state is over.</summary>
    /// <param name="force">Without effect.</param>
    public void RelivePlayer(bool force) => vitality.Relive();

    /// <summary>Begins a new life at once, wherever the last one has ended.</summary>
    internal void BeginLife()
    {
        SceneObject.SetActive(false);
        vitality.Relive();
    }

    public void OnEffectItemPicked(string effectName) => pickups.TakeEffect(effectName);

    /// <summary>Fills the player's SP, as a ball does that is picked up.</summary>
    public void OnSPBallPicked() => pickups.TakeSPBall();

    public bool CheckCanGetFood(Food food) => pickups.CanTake(food);

    public void OnEatFood(Food food) => pickups.Take(food);

    /// <summary>Uses the item that the player holds.</summary>
    public void UsePropSkill() => pickups.UseProp();

    public void RegisterInteractiveObject(InteractiveObject obj) => pickups.Reach(obj);

    public void UnregisterInteractiveObject(InteractiveObject obj) => pickups.Leave(obj);

    /// <summary>The last one that it came to; null when nothing is in reach.</summary>
    public InteractiveObject? GetCurrentInteractiveObject() => pickups.InReach;
}
