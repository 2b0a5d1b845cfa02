using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Opens the boxes of a character's attacks and lets them hit.</summary>
public class CharacterAttackController : Component
{
    /// <summary>A box with the attack that asked for it.</summary>
    public class AttackBoxContext
    {
        public AttackInfo? requester;
        public SceneObject? attackBox;
    }

    // What shows and sounds where an attack has nothing of its own.
    public SceneObject? hitOnEffectProvider;
    public SceneObject? hitOnEffectOnParriedProvider;

    [NotData]
    public HitOnInfo hitOnInfo = new();

    [NotData]
    public HitOnInfo hitOnInfoOnParried = new();

    [NotData]
    public FightableCharacter? owner { get; set; }

    /// <summary>What the boxes follow.</summary>
    [NotData]
    public KvTransform transform3D { get; set; } = null!;

    public virtual void DoAwake() { }

    public virtual void Reset() { }

    /// <summary>The beginning of the owner's part of a simulated step: each box hits one of those that it touched.</summary>
    public virtual void DoUpdate(LFloat deltaTime) { }

    public virtual HitOnInfo GetHitOnInfo() => hitOnInfo;

    public virtual HitOnInfo GetHitOnInfoOnParried() => hitOnInfoOnParried;

    public virtual string GetCurrentCharacterStateName() => owner?.GetCurrentStateName() ?? "";

    public virtual CharacterEnhancement GetAttackingEnhancement() =>
        owner?.attackingEnhancement ?? CharacterEnhancement.Default;

    /// <summary>For each contact, also with what can't be hit.</summary>
    public virtual void OnAttackBoxTriggered(CharacterAttackBox box, KvColliderProxy other) { }

    /// <summary>Opens the box of an attack.</summary>
    public void BeginAttack(AttackInfo info) { }

    /// <summary>Closes it: who was touched and not hit yet is hit now.</summary>
    public void EndAttack(AttackInfo info) { }

    public void ClearAttackBoxList() { }

    protected override void OnCreated()
    {
        owner = GetComponent<FightableCharacter>();
        transform3D = SceneObject.GetOrAddComponent<KvTransform>();
    }
}
