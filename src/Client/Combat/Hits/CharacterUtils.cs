using Engine;

/// <summary>What the fight needs of characters' templates.</summary>
public static class CharacterUtils
{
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
