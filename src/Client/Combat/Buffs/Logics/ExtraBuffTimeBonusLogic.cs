/*
 * Registers a private array of named time bonuses at the character for as long as the effect runs.
 * Stacks that come or go change the bonuses inside that same array, so it needn't be registered
 * again. OnStart builds a new array for each application, and OnFinish unregisters it under the
 * effect's name.
 */
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Prolongs certain buffs that the character gets while the effect runs.</summary>
public class ExtraBuffTimeBonusLogic : CharacterBaseLogic
{
    public TimeBonusBuffData[] extraBuffTimeBonus = [];

    /// <summary>The array that is registered at the character, so that changes in it count at once.</summary>
    private TimeBonusBuffData[] initTimeBonus = [];

    public override void OnStart()
    {
        IReadOnlyList<TimeBonusBuffData> bonuses = GetBonuses(effectData);
        // The items are copied because stacks alter their bonus in place; without copies, the
        // table row or the logic's own values would change.
        initTimeBonus =
        [
            .. bonuses.Select(static item => new TimeBonusBuffData { buffName = item.buffName, bonus = item.bonus }),
        ];
        character!.RegisterExtraBuffTimeBonusRef(statusEffect!.name, initTimeBonus);
    }

    public override void OnFinish() => character!.UnregisterExtraBuffTimeBonusRef(statusEffect!.name);

    public override bool OnUpdate() => true;

    public override void OnAccumulate(StatusEffect.InnerData other) => AddAll(other, LFloat.one);

    public override void OnAccumulationDecrease(StatusEffect.InnerData other) => AddAll(other, LFloat.negOne);

    /// <summary>
    /// With 2 registered and 3 in the item, a single of 1 gives 5, and -1 later restores 2. Names
    /// that weren't there at the start are ignored.
    /// </summary>
    public void CaculateTimeBonus(TimeBonusBuffData item, LFloat single)
    {
        foreach (TimeBonusBuffData registered in initTimeBonus)
        {
            if (registered.buffName == item.buffName)
                registered.bonus += item.bonus * single;
        }
    }

    private void AddAll(StatusEffect.InnerData stack, LFloat factor)
    {
        foreach (TimeBonusBuffData item in GetBonuses(stack.effectData))
            CaculateTimeBonus(item, factor);
    }

    private IReadOnlyList<TimeBonusBuffData> GetBonuses(StatusEffectData? row) =>
        row == null ? extraBuffTimeBonus : row.extraBuffTimeBonus;
}
