/*
 * Puts status effects on the defender of a matching hit. OnStart subscribes OnAttacking to the
 * character's event and OnFinish unsubscribes it, so hits count only between the two calls.
 * OnUpdate does nothing, and the effects are added with this logic's owner as their source.
 */
using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Adds status effects to the opponents that the character hits.</summary>
public class AttackAddOnEffects : CharacterBaseLogic
{
    public enum Option
    {
        RandomEffect,
        AllEffects,
    }

    public LogicCondition condition = new();

    /// <summary>Only hits of this type add effects.</summary>
    public AttackType attackType;
    public LFloat triggerRatio;
    public Option option;
    public string[] addOnEffects = [];

    public override bool IsAvailable() => base.IsAvailable() && condition.Check(character!, null);

    public override void OnStart()
    {
        // The row's ratio replaces the logic's own, which stays in use without a row.
        if (effectData is { } row)
            triggerRatio = row.triggerRatio;
        character!.onAttacking += OnAttacking;
    }

    public override void OnFinish() => character!.onAttacking -= OnAttacking;

    public override bool OnUpdate() => true;

    public void OnAttacking(FightContext context)
    {
        // The chance is tested last, so hits that fail an earlier test draw nothing from
        // SimulationRandom.
        if (
            !condition.Check(character!, null)
            || attackType != context.attackType
            || context.character is not { IsDestroyed: false } defender
            || !SimulationRandom.TestRatio(triggerRatio)
        )
            return;
        if (option == Option.AllEffects)
            Array.ForEach(addOnEffects, effect => defender.AddStatusEffect(effect, owner));
        else if (addOnEffects.Length > 0)
            defender.AddStatusEffect(addOnEffects[SimulationRandom.Range(0, addOnEffects.Length)], owner);
    }
}
