/*
 * Carries out what a hit causes once its damage is known. OnAttacked picks the sounds and visual
 * effects first; after the HP are taken, a parry repels, a dead defender enters a death state, and
 * a living one may get a status effect and an injured state. The push comes last, and only without
 * a parry. A hit of negative efficiency skips the damage and uses just the status effect and the
 * push.
 */
using Engine;
using Lockstep.Math;

// What a hit does beside the damage: pushes, turns, other states, and what is seen and heard.
public partial class Damage
{
    /// <summary>
    /// Stands in when neither the attack nor its controller has hit information. All characters
    /// share it, so it must not be written to.
    /// </summary>
    private static readonly HitOnInfo nothing = new();

    /// <summary>Gives the attack's status effect by chance, which may differ for hits into the back.</summary>
    public void ApplyStatusEffect(FightableCharacter attacker, AttackEffectItem effect)
    {
        // Leaves before the draw, so an attack without a status effect takes no number from
        // SimulationRandom.
        if (string.IsNullOrEmpty(effect.statusEffectName))
            return;
        // Unless the effect goes by direction, the ordinary probability counts even from behind.
        // The cosine is taken from half of backAttackAngle in OnCreated; the default 120 gives cos
        // 60° = 0.5.
        bool fromBehind = effect.applyStatusEffectByDir && attacker.IsInBackOf(Defender, cosBackAttackAngle);
        if (
            SimulationRandom.TestRatio(
                fromBehind ? effect.statusEffectProbabilityAtBack : effect.statusEffectProbability
            )
        )
            Defender.AddAttackStatusEffect(
                effect.statusEffectName,
                effect.statusEffectLevel,
                effect.statusEffectTime,
                attacker
            );
    }

    public BaseState? GetDefualtDeadState() => character?.GetStateByName(defaultDeadStateName);

    /// <summary>False when there is no such state.</summary>
    public bool TransitToState(string? stateName) =>
        !string.IsNullOrEmpty(stateName) && character?.ForceChangeStateByName(stateName, null) == true;

    public void TransiteToDefaultDeadState()
    {
        // Buildings may lack the state without a warning.
        if (!TransitToState(defaultDeadStateName) && character is { isBuilding: false })
            Log.Warning(
                $"Cannot find default dead state [{defaultDeadStateName}] on character [{character.SceneObject.Name}]."
            );
    }

    public void PlayHitOnData(HitOnData data)
    {
        StateComponent.PlayFXOnce(SceneObject, data.FXs);
        data.audio?.Play(SceneObject);
    }

    public void PlayDamageEffect() => StateComponent.PlayFXOnce(SceneObject, damageFXs);

    private void ApplyInjureState(in Hit hit)
    {
        if (Defender.CanBeInjured(hit.AttackType, ignoreArmor: false))
            EnterState(hit.Effect, hit.Effect.nextStateName);
    }

    private bool EnterState(AttackEffectItem effect, string stateName)
    {
        // An empty name counts as a failure too. The result lets a death fall back to the default
        // state.
        bool isKnown = TransitToState(stateName);
        if (!isKnown)
            SkillDataManager.ExpectState(effect, stateName);
        return isKnown;
    }

    /// <summary>Turns and pushes; false when the hit can't move the character.</summary>
    private bool ApplyFlinch(in Hit hit)
    {
        Defender.attackerName = hit.Attacker.SceneObject.Name;
        // Cleared before the check, so that a hit that can't move the character doesn't leave the
        // distance of an earlier push.
        Defender.flinch = LFloat.zero;
        if (!Defender.CanBeFlinched(hit.AttackType, ignoreTP: false))
            return false;
        AttackEffectItem effect = hit.Effect;
        // A turnAround of 2 has the sign 1 and turns the victim against the flinch direction; -2
        // turns it along that direction. A blocked character isn't turned but can still be pushed.
        if (effect.turnAround != 0 && !Defender.IsBlocked())
            Defender.moveAgent?.LookTo(-hit.FlinchDirection * Math.Sign(effect.turnAround));
        Defender.flinchDirection = hit.FlinchDirection;
        Defender.attackFlinch = effect.attackFlinch;
        Defender.flinchMoveTo = LVector3.zero;
        // Without a push the attacker's floatFactor isn't used up, yet the method still returns
        // true.
        if (effect.attackFlinch != LFloat.zero && Defender.flinchFactor != LFloat.zero)
            Push(hit);
        return true;
    }

    /// <summary>
    /// Pushes the character. A negative distance pulls it, but no further than the centre of the hit.
    /// </summary>
    private void Push(in Hit hit)
    {
        LFloat way = hit.Effect.attackFlinch * Defender.flinchFactor * hit.Attacker.floatFactor;
        // The factor counts for one push only, so it must be read before this line.
        hit.Attacker.floatFactor = LFloat.one;
        // With a way of -3 and the centre 2 away, the smaller length wins and the way becomes -2.
        if (way < LFloat.zero)
            way = -LMath.Min(-way, (hit.FlinchCenter - Defender.transform3D.position).magnitude);
        Defender.flinch = way;
        Defender.flinchMoveTo = hit.FlinchDirection * way;
        Defender.moveAgent?.Move(Defender.flinchMoveTo, hit.Effect.attackFlinchTime);
    }

    private void ApplyParryEffect(in Hit hit)
    {
        LFloat way = hit.Effect.attackFlinch * Defender.flinchFactor;
        // A target that is neither Self nor Attacker repels both sides. The attacker is thrown
        // back only for a melee skill, and by the absolute distance, so even a pulling effect
        // drives it backwards.
        if (parry.affectedTarget != ParryData.Target.Self && hit.AttackKind == AttackSkillType.MeleeSkill)
        {
            LVector3 back = -hit.Attacker.transform3D.forward * LMath.Abs(way);
            Show(hit.Attacker, parry.fxOnAttacker, parry.audioOnAttacker);
            Repel(hit.Attacker, hit, back);
        }
        Show(Defender, parry.fxOnSelf, parry.audioOnSelf);
        if (parry.affectedTarget != ParryData.Target.Attacker)
            Repel(Defender, hit, hit.FlinchDirection * way);
    }

    private static void Show(FightableCharacter who, BaseFX[]? effects, BaseAudioInfo[]? sounds)
    {
        StateComponent.PlayFXOnce(who.SceneObject, effects ?? []);
        foreach (BaseAudioInfo sound in sounds ?? [])
            sound.Play(who.SceneObject);
    }

    private static void Repel(FightableCharacter who, in Hit hit, LVector3 way)
    {
        // Unlike the push of an ordinary hit, this one ignores TP. The effects and sounds have
        // already started by now, even if nobody moves.
        if (way != LVector3.zero && who.CanBeFlinched(hit.AttackType, ignoreTP: true))
            who.moveAgent?.Move(way, hit.Effect.attackFlinchTime);
    }

    private static HitOnData FindHitOnData(AttackInfo attackInfo, ChangeStatus status)
    {
        // The attack's own information goes before the controller's. Of several flags the first
        // one tested wins: Crit with BackAttack (1 + 2 = 3) shows as a crit.
        HitOnInfo shown = attackInfo.hitOnInfo ?? attackInfo.controller?.GetHitOnInfo() ?? nothing;
        if ((status & ChangeStatus.Crit) != 0)
            return shown.crit;
        if ((status & ChangeStatus.BackAttack) != 0)
            return shown.backAttack;
        return (status & ChangeStatus.BreakAttack) != 0 ? shown.breakAttack : shown.normal;
    }
}
