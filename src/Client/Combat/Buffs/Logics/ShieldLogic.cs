using Engine;
using Lockstep;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Absorbs damage to the character, until it is used up.</summary>
public class ShieldLogic : CharacterBaseLogic
{
    /// <summary>The size of the shield: a fraction of the maximum HP, or points.</summary>
    public LFloat value;
    public bool valueAsPercentage = true;

    /// <summary>The effect that shows with every hit on the shield.</summary>
    public BaseFX triggerFX = new();

    /// <summary>Templates may have it, without effect.</summary>
    [Unread]
    public BaseAudioInfo triggerAudio = new();

    public int maxShield { get; private set; }
    public int remainShield { get; private set; }

    /// <summary>Seconds since it started.</summary>
    public LFloat time { get; private set; }

    public override bool doneable => true;

    public override void OnStart()
    {
        if (effectData is { } row)
        {
            value = row.damageCounteraction;
            valueAsPercentage = true;
        }
        maxShield = remainShield = (valueAsPercentage ? value * character!.maxHP : value).ToInt();
        time = LFloat.zero;
        character!.damageCorrector += CounteractDamage;
    }

    public override void OnFinish() => character!.damageCorrector -= CounteractDamage;

    public override bool OnUpdate()
    {
        time += LockstepManager.DeltaTime;
        return remainShield > 0;
    }

    /// <summary>Absorbs damage. Of several shields the oldest comes first.</summary>
    public void CounteractDamage(ref int damage, ref string? buffName)
    {
        if (damage < 1)
            return;
        buffName = statusEffect!.name;
        triggerFX.PlayOnce(owner!);
        int taken = Math.Min(damage, Math.Max(0, remainShield));
        remainShield -= taken;
        damage -= taken;
    }
}
