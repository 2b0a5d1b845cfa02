// Single effects of a hit, for other rooms and states that apply them without a complete hit.
public partial class Damage
{
    /// <summary>Turns and pushes the character; false when the hit can't move it.</summary>
    public bool ApplyFlinch(AttackInfo attackInfo, AttackEffectItem effect) => ApplyFlinch(MakeHit(attackInfo, effect));

    /// <summary>Pushes back whom the parry affects, with its effects and sounds.</summary>
    public void ApplyParryEffect(AttackInfo attackInfo, AttackEffectItem effect) =>
        ApplyParryEffect(MakeHit(attackInfo, effect));

    /// <summary>Leads into the state that the effect names, unless the character can't be injured.</summary>
    public void ApplyInjureState(AttackInfo attackInfo, AttackEffectItem effect) =>
        ApplyInjureState(MakeHit(attackInfo, effect));

    private static Hit MakeHit(AttackInfo attackInfo, AttackEffectItem effect) =>
        new(attackInfo, effect, skillDetail, isParried: false);
}
