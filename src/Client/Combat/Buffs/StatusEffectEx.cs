using Engine;

namespace StatusEffectNameSpace;

/// <summary>An effect as characters have it: they may be immune, it shows and sounds, and it may depend on others.</summary>
public class StatusEffectEx : StatusEffect
{
    /// <summary>Characters with any of these are immune.</summary>
    public InvincibleStatusMask uselessOnInvincibleStatus;

    /// <summary>Effects that this one ends.</summary>
    public string[] repulsiveStatusEffects = [];

    /// <summary>It runs only while one of these does.</summary>
    public string[] dependentStatusEffects = [];
    public StatusFX statusFX = new();
    public ClassifiedFX[] classifiedFXs = [];
    public StatusAudio statusAudio = new();

    /// <summary>Shows the number of stacks.</summary>
    public bool enableAccumulatedTag;
    public StatusFX accumulatedTagFX = new();

    /// <summary>Stages may offer it.</summary>
    public bool isStageRandomEffect;
    public StageRandomEffectData? stageRandomEffectData;

    [NotData]
    public FightableCharacter? character { get; private set; }

    /// <summary>The one that shows now.</summary>
    public StatusFX? currentFX { get; private set; }

    public bool CheckDependentStatusEffects() => true;
}
