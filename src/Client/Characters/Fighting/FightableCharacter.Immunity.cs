using Engine;
using StatusEffectNameSpace;

// Immunities of the character, and whether others can aim at it or see it.
public partial class FightableCharacter
{
    private readonly Immunities immunities;

    /// <summary>The character's own invincibility, which states may replace for a while.</summary>
    public InvincibleStatusMask globalInvicibleStatus;

    [NotData]
    public InvincibleStatusMask invincibleStatusMask { get; set; }

    /// <summary>Counts in addition, whatever states and effects do.</summary>
    public InvincibleStatusMask invincibleStatusMaskAlways { get; private set; }

    public CharacterStatusMask statusMask { get; private set; }

    /// <summary>The kinds of attack that it has declared.</summary>
    public AttackFlag attackFlagStatus { get; private set; }

    /// <summary>Flinches even when it is dead.</summary>
    public virtual bool canFallOnDead => false;

    public virtual bool acceptBackAttack => true;

    public void OverrideInvincibleStatus(InvincibleStatusMask mask) => invincibleStatusMask = mask;

    public void RestoreInvinbleStatus() => invincibleStatusMask = globalInvicibleStatus;

    public void SetInvincibleStatusMaskAlways(InvincibleStatusMask mask) => invincibleStatusMaskAlways = mask;

    /// <summary>True when any of them holds.</summary>
    public bool ContainsInvincibleStatus(InvincibleStatusMask mask) =>
        (mask & (invincibleStatusMask | invincibleStatusMaskAlways)) != 0;

    public void AddStatus(CharacterStatusMask mask) => statusMask |= mask;

    public void RemoveStatus(CharacterStatusMask mask) => statusMask &= ~mask;

    /// <summary>True when any of them holds.</summary>
    public bool ContainsStatus(CharacterStatusMask mask) => (statusMask & mask) != 0;

    public virtual void AddAttackFlag(AttackFlag flags) => attackFlagStatus |= flags;

    public virtual void RemoveAttackFlag(AttackFlag flags) => attackFlagStatus &= ~flags;

    /// <summary>True when it has declared any.</summary>
    public virtual bool CanAttackFlag() => attackFlagStatus != 0;

    /// <summary>True when it has declared any of them.</summary>
    public virtual bool ContainsAttackFlag(AttackFlag flags) => (attackFlagStatus & flags) != 0;

    /// <summary>Whether the character is in play, so that others may aim at it.</summary>
    public virtual bool IsValid() =>
        this.IsAlive()
        && SceneObject.ActiveInHierarchy
        && visible
        && interactive
        && !isDead
        && !ContainsStatus(CharacterStatusMask.IgnoreAttackDetection);

    /// <summary>Stunned, frozen or paralysed.</summary>
    public virtual bool IsBlocked() => immunities.IsBlocked();

    /// <param name="ignoreTP">TP don't protect the character from flinching.</param>
    public bool CanBeFlinched(AttackType attackType, bool ignoreTP) => immunities.CanBeFlinched(attackType, ignoreTP);

    public virtual bool IsInjureImmue(AttackType attackType) => immunities.IsInjureImmune(attackType);

    /// <param name="ignoreArmor">Without effect.</param>
    public virtual bool CanBeInjured(AttackType attackType, bool ignoreArmor) => immunities.CanBeInjured(attackType);

    /// <summary>Whether the character is immune to an effect. If so, a floating text says it.</summary>
    public bool TestImmune(StatusEffectEx buff) => immunities.TestImmune(buff);

    public virtual bool OnTestImmune(StatusEffectEx buff) => immunities.Contains(buff.name);

    public void AddExtraImmnueBuff(string buffName) => immunities.Add(buffName);

    /// <summary>Takes off an immunity. Others that were given against the same buff stay.</summary>
    public void RemoveExtraImmnueBuff(string buffName) => immunities.Remove(buffName);

    /// <summary>Whether the character's data makes it immune to an effect. If so, a floating text says it.</summary>
    public bool TestAdditionalStatusEffectImmnue(string effectName) => immunities.TestAdditional(effectName);

    public virtual bool TestAdditionalStatusEffectImmnueImpl(string effectName) => false;

    public virtual bool CanApplyArmorBrokenState() => true;

    /// <summary>Whether the character hides in tall grass; only players do.</summary>
    public virtual bool IsInCloakGrass() => false;

    /// <summary>Whether this character can see the one with that id, should that hide in tall grass.</summary>
    public virtual bool IsOtherInMyGrass(int id) => true;

    public virtual int GetInGrassCount() => 0;

    public virtual void OnEnterGrass(CloakGrass grass) => battleEvents.OnEnterGrass();

    public virtual void OnPlayExitGrass(CloakGrass grass) => battleEvents.OnExitGrass();
}
