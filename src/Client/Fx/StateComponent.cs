using Engine;
using Lockstep.Math;

/// <summary>
/// Starts authored effects and sounds when their moment has come, each once until it is reset, and stops them when their
/// state ends.
/// </summary>
public static class StateComponent
{
    /// <summary>Starts what doesn't play yet.</summary>
    public static void PlayFX(SceneObject owner, BaseFX[] fxs)
    {
        foreach (BaseFX fx in fxs)
        {
            if (!fx.isPlaying)
                fx.Play(owner);
        }
    }

    /// <summary>Starts everything anew and leaves it to itself.</summary>
    public static void PlayFXOnce(SceneObject owner, BaseFX[] fxs)
    {
        foreach (BaseFX fx in fxs)
            FXManager.Instance.Play(fx.ExportFXInfo(owner));
    }

    public static void PlayFX(SceneObject owner, int curFrame, StateFX[] fxs)
    {
        foreach (StateFX fx in fxs)
        {
            if (!fx.isPlaying && curFrame >= fx.startFrame)
                fx.Play(owner, fx.keepOnEnd);
        }
    }

    /// <summary>An effect with a start time goes by that, the others by their frame.</summary>
    public static void PlayFX(SceneObject owner, int curFrame, LFloat curTime, StateFX[] fxs)
    {
        foreach (StateFX fx in fxs)
        {
            if (!fx.isPlaying && (fx.startTime > 0f ? curTime >= fx.startTime : curFrame >= fx.startFrame))
                fx.Play(owner, fx.keepOnEnd);
        }
    }

    public static void PlayFX(SceneObject owner, LFloat curTime, ProjectileFX[] fxs)
    {
        foreach (ProjectileFX fx in fxs)
        {
            if (!fx.isPlaying && curTime >= fx.startTime)
                fx.Play(owner, fx.keepOnEnd);
        }
    }

    public static void StopFX(BaseFX[] fxs)
    {
        foreach (BaseFX fx in fxs)
            End(fx, isKept: false);
    }

    /// <summary>Stops the effects of a state that ends in that frame; some may outlast it.</summary>
    public static void StopFX(StateFX[] fxs, int curFrame)
    {
        foreach (StateFX fx in fxs)
            End(fx, fx.keepOnEnd && curFrame >= fx.keepAfterFrame);
    }

    public static void StopFX(ProjectileFX[] fxs)
    {
        foreach (ProjectileFX fx in fxs)
            End(fx, fx.keepOnEnd);
    }

    /// <summary>Starts what doesn't play yet.</summary>
    public static void PlayAudio(SceneObject owner, BaseAudioInfo[] sounds)
    {
        foreach (BaseAudioInfo sound in sounds)
        {
            if (!sound.isPlaying)
                Start(owner, sound);
        }
    }

    /// <summary>Starts everything anew and leaves it to itself.</summary>
    public static void PlayAudioOnce(SceneObject owner, BaseAudioInfo[] sounds)
    {
        foreach (BaseAudioInfo sound in sounds)
            sound.audioSource = sound.Play(owner);
    }

    /// <inheritdoc cref="PlayAudioOnce(SceneObject, BaseAudioInfo[])"/>
    public static void PlayAudioOnce(ISoundPlayer player, BaseAudioInfo[] sounds) =>
        PlayAudioOnce(player.GetAudioSource().SceneObject, sounds);

    /// <summary>A sound with a start time goes by that, the others by their frame.</summary>
    public static void PlayAudio(SceneObject owner, int curFrame, LFloat curTime, AudioInfo[] sounds)
    {
        foreach (AudioInfo sound in sounds)
        {
            if (!sound.isPlaying && (sound.startTime != 0f ? curTime >= sound.startTime : curFrame >= sound.startFrame))
                Start(owner, sound);
        }
    }

    public static void PlayAudio(SceneObject owner, LFloat curTime, ProjectileAudioInfo[] sounds)
    {
        foreach (ProjectileAudioInfo sound in sounds)
        {
            if (!sound.isPlaying && curTime >= sound.startTime)
                Start(owner, sound);
        }
    }

    public static void StopAudio(BaseAudioInfo[] sounds)
    {
        foreach (BaseAudioInfo sound in sounds)
            End(sound, isKept: false);
    }

    /// <summary>Stops the sounds of a state that ends in that frame; some may outlast it.</summary>
    public static void StopAudio(IReadOnlyList<AudioInfo> sounds, int curFrame)
    {
        for (int i = 0; i < sounds.Count; i++)
            End(sounds[i], sounds[i].keepOnEnd && curFrame >= sounds[i].keepAfterFrame);
    }

    public static void StopAudio(ProjectileAudioInfo[] sounds)
    {
        foreach (ProjectileAudioInfo sound in sounds)
            End(sound, sound.keepOnEnd);
    }

    public static void PauseAudio(BaseAudioInfo? sound, bool paused) => sound?.Pause(paused);

    private static void End(BaseFX fx, bool isKept)
    {
        if (!isKept && fx.fxInstance.IsAlive())
            FXManager.Instance.Stop(fx.fxInstance);
        fx.Reset();
    }

    private static void Start(SceneObject owner, BaseAudioInfo sound)
    {
        sound.audioSource = sound.Play(owner);
        sound.isPlaying = true;
    }

    private static void End(BaseAudioInfo sound, bool isKept)
    {
        if (!isKept)
            sound.Stop();
        sound.Reset();
    }
}
