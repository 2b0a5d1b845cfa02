using Engine;

/// <summary>Reads the effects and sounds of hits from templates.</summary>
public static class CharacterUtils
{
    /// <summary>Adds the names of all effects that a template has for hits.</summary>
    public static void PreloadHitOnFXs(HashSet<string> preloadFXInfos, SceneObject? provider)
    {
        if (provider.OrNone()?.GetComponent<HitOnFX>() is not { } effects)
            return;
        PreloadBaseFXs(preloadFXInfos, effects.FXs);
        PreloadBaseFXs(preloadFXInfos, effects.critFXs);
        PreloadBaseFXs(preloadFXInfos, effects.blockFXs);
        PreloadBaseFXs(preloadFXInfos, effects.breakAttackFXs);
        PreloadBaseFXs(preloadFXInfos, effects.backAttackFxs);
    }

    public static void PreloadBaseFXs(HashSet<string> preloadFXInfos, BaseFX?[]? fxs)
    {
        foreach (BaseFX? fx in fxs ?? [])
            PreloadBaseFX(preloadFXInfos, fx);
    }

    public static void PreloadBaseFX(HashSet<string> preloadFXInfos, BaseFX? fx)
    {
        if (fx?.IsValid() == true)
            preloadFXInfos.Add(fx.stateFXName);
    }

    /// <summary>Takes over the effects and the sounds that a template has for hits; what it doesn't have stays.</summary>
    public static void SetupHitOnInfo(HitOnInfo? info, SceneObject? provider)
    {
        if (info == null || !provider.IsAlive())
            return;
        if (provider.GetComponent<HitOnFX>() is { } effects)
        {
            info.normal.FXs = effects.FXs;
            info.crit.FXs = effects.critFXs;
            info.parry.FXs = effects.blockFXs;
            info.breakAttack.FXs = effects.breakAttackFXs;
            info.backAttack.FXs = effects.backAttackFxs;
        }
        if (provider.GetComponent<HitOnAudio>() is { } sounds)
        {
            info.normal.audio = sounds.audioClip;
            info.crit.audio = sounds.critAudioClip;
            info.parry.audio = sounds.blockAudioClip;
            info.breakAttack.audio = sounds.breakAttackAudioClip;
            info.backAttack.audio = sounds.backAttackAudioClip;
        }
    }
}
