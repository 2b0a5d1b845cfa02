/*
 * Runs one status effect on an object, usually a character, and shows it with visual effects, a
 * head effect, a sound and a stack tag. Validate comes first, because it finds the character that
 * the later callbacks use. OnStart then ends the repelled effects and calls Appear, OnUpdate
 * checks the dependencies again, and OnFinish calls Disappear, which clears what Appear and
 * UpdateTag left. Without a character the effect still runs, but the immunity, dependency and
 * repelling steps are skipped.
 */
using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>A status effect with immunities, visual effects, sounds and dependencies on other effects.</summary>
public class StatusEffectEx : StatusEffect
{
    /// <summary>Characters with any of these are immune.</summary>
    public InvincibleStatusMask uselessOnInvincibleStatus;

    /// <summary>Effects that this one ends.</summary>
    public string[] repulsiveStatusEffects = [];

    /// <summary>The effect runs only while one of these does.</summary>
    public string[] dependentStatusEffects = [];
    public StatusFX statusFX = new();
    public ClassifiedFX[] classifiedFXs = [];
    public StatusAudio statusAudio = new();

    /// <summary>Shows the number of stacks.</summary>
    public bool enableAccumulatedTag;
    public StatusFX accumulatedTagFX = new();

    /// <summary>Stages may offer the effect among their gifts.</summary>
    public bool isStageRandomEffect;
    public StageRandomEffectData? stageRandomEffectData;

    /// <summary>The character that has the effect; null if it runs on another object.</summary>
    public FightableCharacter? character { get; private set; }

    /// <summary>The visual effect that is shown now.</summary>
    public StatusFX? currentFX { get; private set; }

    private static string[] TagNames => GameGlobalSettings.Instance?.characterOptions.accumulatedTagFXNames ?? [];

    public override bool Validate(SceneObject go)
    {
        if (!base.Validate(go))
            return false;
        // Must be set before the tests below, since CheckDependentStatusEffects reads it as well.
        // Because && binds tighter than ||, an object without a FightableCharacter passes here,
        // and a character has to pass all four tests.
        character = go.GetComponent<FightableCharacter>();
        return character == null
            || !character.ContainsInvincibleStatus(InvincibleStatusMask.Machine)
                && !character.TestImmune(this)
                && !character.TestAdditionalStatusEffectImmnue(name)
                && CheckDependentStatusEffects();
    }

    public bool CheckDependentStatusEffects()
    {
        // One running dependency is enough. With an empty list the loop finds nothing and the last
        // line returns true; with a list of which nothing runs, a character gets false.
        foreach (string effect in dependentStatusEffects)
        {
            if (character?.ContainsStatusEffect(effect) == true)
                return true;
        }
        return character == null || dependentStatusEffects.Length == 0;
    }

    public override LFloat GetAdjustedDuration(StatusEffect effect)
    {
        if (character == null)
            return base.GetAdjustedDuration(effect);
        // The two bonuses multiply instead of adding up: a duration of 10 with bonuses 0.5 and 0.2
        // gives 10 * 1.5 * 1.2 = 18. A negative product becomes zero.
        LFloat own = LFloat.one + character.GetBuffTimeBonus(effect.name);
        LFloat extra = LFloat.one + character.GetExtraBuffTimeBonus(effect.name);
        return LMath.Max(LFloat.zero, effect.duration * own * extra);
    }

    public override void OnStart()
    {
        base.OnStart();
        foreach (string effect in repulsiveStatusEffects)
        {
            // The effect's own name is skipped, or it would end itself. isRunning is read anew
            // before each removal and before Appear: once the effect has stopped, it must neither
            // end others nor show visuals after OnFinish has cleared them.
            if (effect != name && isRunning)
                character?.RemoveStatusEffect(effect);
        }
        if (isRunning)
            Guard.Run(this, static effect => effect.Appear());
    }

    public override bool OnUpdate() => base.OnUpdate() && CheckDependentStatusEffects();

    public override void OnFinish()
    {
        base.OnFinish();
        Guard.Run(this, static effect => effect.Disappear());
    }

    public override void OnAccumulate(InnerData other)
    {
        base.OnAccumulate(other);
        Guard.Run(this, static effect => effect.UpdateTag());
    }

    public override void OnAccumulationDecrease(InnerData other)
    {
        base.OnAccumulationDecrease(other);
        Guard.Run(this, static effect => effect.UpdateTag());
    }

    // Visual effects and sounds run under a guard, so that an exception on one client doesn't change the simulation.

    private void Appear()
    {
        currentFX = ChooseFX();
        Show(currentFX);
        character?.PlayHeadFXOfBuff(name);
        // Keeps the source that Play returns, so that Disappear can stop this sound later.
        statusAudio.audioSource = statusAudio.Play(owner!);
    }

    private void Disappear()
    {
        character?.StopHeadFXOfBuff(name);
        Hide(currentFX);
        currentFX = null;
        Hide(accumulatedTagFX);
        if (!statusAudio.keepOnEnd)
            statusAudio.audioSource.OrNone()?.StopAllInstance(remove: false);
        statusAudio.Reset();
    }

    private StatusFX ChooseFX()
    {
        if (character is { fxClass: not "" })
        {
            // The first entry of the character's class wins, so order matters among duplicates. A
            // character without a class, or without a matching entry, gets statusFX.
            foreach (ClassifiedFX classified in classifiedFXs)
            {
                if (classified.fxClass == character.fxClass)
                    return classified.fx;
            }
        }
        return statusFX;
    }

    private void UpdateTag()
    {
        if (!enableAccumulatedTag)
            return;
        // Forced, because the tag of the old count must go even if accumulatedTagFX has keepOnEnd
        // set.
        Hide(accumulatedTagFX, force: true);
        string[] names = TagNames;
        // Names are stored from one stack upwards: 3 stacks take names[2]. With 5 names, 0 or 6
        // stacks show no tag, and neither does an empty list.
        if (accumulatedTimes < 1 || accumulatedTimes > names.Length)
            return;
        accumulatedTagFX.stateFXName = names[accumulatedTimes - 1];
        Show(accumulatedTagFX);
    }

    private void Show(StatusFX fx)
    {
        if (fx.IsValid())
            fx.Play(owner!, fx.keepOnEnd);
    }

    private static void Hide(StatusFX? fx, bool force = false)
    {
        if (force || fx is { keepOnEnd: false })
            FXManager.Instance.Stop(fx?.fxInstance);
        fx?.Reset();
    }
}
