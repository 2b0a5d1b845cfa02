using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Takes damage in place of the character, until it is used up.</summary>
public class ShieldLogic : CharacterBaseLogic
{
    /// <summary>How much it takes: a part of the HP, or points.</summary>
    public LFloat value;
    public bool valueAsPercentage = true;

    /// <summary>Shows with every hit.</summary>
    public BaseFX triggerFX = new();

    /// <summary>Templates may have it, without effect.</summary>
    public BaseAudioInfo triggerAudio = new();

    public int maxShield { get; private set; }
    public int remainShield { get; private set; }

    public override bool doneable => true;

    public override void OnStart() { }

    public override void OnFinish() { }

    public override bool OnUpdate() => remainShield > 0;
}
