/*
 * Answers whether an attack may hurt or flinch the character and whether a status effect may take
 * hold, from the character's invincible-status flags, its TP and whether it is dead. Those values
 * live on the character; the state kept here is a count of sources per effect name, which Add and
 * Remove change and Reset clears when a new life begins. TestImmune and TestAdditional also show a
 * floating text when the answer is yes, so calling them is not a silent query.
 */
using StatusEffectNameSpace;

/// <summary>Decides what a character is immune to.</summary>
public sealed class Immunities(FightableCharacter character)
{
    private const InvincibleStatusMask FromFury = InvincibleStatusMask.InjureImmnueFury;
    private const InvincibleStatusMask FromSkills = FromFury | InvincibleStatusMask.InjureImmuneSkill;
    private const InvincibleStatusMask FromBlows = FromSkills | InvincibleStatusMask.InjureImmunePhysical;

    private static readonly string[] blockingEffects = ["Stun", "Frozen", "Paraly"];

    /// <summary>How many sources make it immune to an effect, by the effect's name.</summary>
    private readonly Dictionary<string, int> extraImmnueBuffs = [];

    public bool IsBlocked()
    {
        foreach (string effect in blockingEffects)
        {
            if (character.ContainsStatusEffect(effect))
                return true;
        }
        return false;
    }

    /// <summary>TP protect only from flinching at physical attacks.</summary>
    public bool CanBeFlinched(AttackType attackType, bool ignoreTP) =>
        character.interactive
        && (!character.isDead || character.canFallOnDead)
        && !character.ContainsInvincibleStatus(InvincibleStatusMask.Machine)
        && (ignoreTP || attackType != AttackType.PhysicalAttack || character.curTP < 1);

    public bool IsInjureImmune(AttackType attackType) =>
        attackType switch
        {
            AttackType.PhysicalAttack => character.ContainsInvincibleStatus(FromBlows),
            AttackType.SkillAttack => character.ContainsInvincibleStatus(FromSkills),
            AttackType.FuryAttack => character.ContainsInvincibleStatus(FromFury),
            _ => false,
        };

    /// <summary>
    /// Stricter than CanBeFlinched: here a single point of TP stops every attack type, not just
    /// physical ones. The flags are asked for through the character rather than by calling
    /// IsInjureImmune directly.
    /// </summary>
    public bool CanBeInjured(AttackType attackType) =>
        character.interactive
        && !character.isDead
        && !character.IsInjureImmue(attackType)
        && !character.ContainsInvincibleStatus(InvincibleStatusMask.Machine)
        && character.curTP < 1;

    public bool TestImmune(StatusEffectEx buff)
    {
        bool isProof =
            buff.effectType == StatusEffectType.Debuff
            && character.ContainsInvincibleStatus(InvincibleStatusMask.DebuffImmune);
        // The operands run in order, so OnTestImmune is asked only if neither flag test has
        // already given immunity.
        return Show(
            isProof
                || character.ContainsInvincibleStatus(buff.uselessOnInvincibleStatus)
                || character.OnTestImmune(buff)
        );
    }

    public bool TestAdditional(string effectName) => Show(character.TestAdditionalStatusEffectImmnueImpl(effectName));

    public bool Contains(string buffName) => extraImmnueBuffs.ContainsKey(buffName);

    public void Add(string buffName) => extraImmnueBuffs[buffName] = extraImmnueBuffs.GetValueOrDefault(buffName) + 1;

    public void Remove(string buffName)
    {
        // Contains looks only for the key, so the last source must delete the entry instead of
        // leaving a 0. After two calls of Add, the first Remove leaves 1 and the second deletes
        // it; removing an unknown name does nothing.
        if (extraImmnueBuffs.TryGetValue(buffName, out int sources) && sources > 1)
            extraImmnueBuffs[buffName] = sources - 1;
        else
            extraImmnueBuffs.Remove(buffName);
    }

    /// <summary>Removes the immunities for the next life.</summary>
    public void Reset() => extraImmnueBuffs.Clear();

    private bool Show(bool isImmune)
    {
        if (isImmune)
            character.BroadcasHPFloatingText(HPChangeArgs.Make(HPChangeEffect.Immune, HPChangeValueType.None, 0));
        return isImmune;
    }
}
