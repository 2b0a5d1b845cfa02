using Engine;
using Lockstep.Math;

/// <summary>Receives a character's hits: the one place where damage is worked out.</summary>
public class Damage : Component
{
    /// <summary>What shows with every damage.</summary>
    public SceneObject? damageEffectProvider;
    public string defaultDeadStateName = "Dead";

    /// <summary>Degrees, around the back.</summary>
    public LFloat backAttackAngle = 120;
    public ParryData parry = new();

    public FightableCharacter? character { get; private set; }

    /// <summary>False when nothing was hit. A hit that only brings an effect has no result.</summary>
    public (bool isHit, DamageResult? result) OnAttacked(AttackInfo attackInfo) => (false, null);

    public BaseState? GetDefualtDeadState() => character?.GetStateByName(defaultDeadStateName);

    public void TransiteToDefaultDeadState() { }

    /// <summary>Lowers the resilience; true when that breaks the stance.</summary>
    public bool OnResilienceDamage(float resilienceDamage, Collider? attackCollider) => false;

    protected override void OnCreated() => character = GetComponent<FightableCharacter>();
}
