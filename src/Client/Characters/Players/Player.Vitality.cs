using Engine;
using Lockstep.Math;

// Damage, death and revival, and what a player picks up.
public partial class Player
{
    private readonly PlayerVitality vitality;
    private readonly PlayerPickups pickups;

    /// <summary>The status effect that the player gets when it is revived.</summary>
    public string statusEffectOnRelive = "";

    /// <summary>Called with the HP ratio of the player on this machine.</summary>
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

    /// <summary>Revives a dead player, if its state of death has finished.</summary>
    /// <param name="force">Without effect.</param>
    public void RelivePlayer(bool force) => vitality.Relive();

    /// <summary>Revives the player at once, even if its state of death hasn't finished.</summary>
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

    /// <summary>The interactive object that the player reached last; null when none is in reach.</summary>
    public InteractiveObject? GetCurrentInteractiveObject() => pickups.InReach;
}
