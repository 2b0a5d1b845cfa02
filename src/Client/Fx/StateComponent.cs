using Engine;
using Lockstep.Math;

/// <summary>
/// Starts effects and sounds at their set times, each once until it is reset, and stops them when their state ends.
/// </summary>
public static class StateComponent
{
    /// <summary>Starts those that aren't playing yet.</summary>
    public static void PlayFX(SceneObject owner, BaseFX[] fxs)
    {
        foreach (BaseFX fx in fxs)
        {
            if (!fx.isPlaying)
                Start(owner, fx);
        }
    }

    /// <summary>Starts all of them, even those that are playing, and never stops them.</summary>
    public static void PlayFXOnce(SceneObject owner, BaseFX[] fxs)
    {
        foreach (BaseFX fx in fxs)
            Guard.Run(owner, fx, static (owner, fx) => FXManager.Instance.Play(fx.ExportFXInfo(owner)));
    }

    public static void PlayFX(SceneObject owner, int curFrame, StateFX[] fxs)
    {
        foreach (StateFX fx in fxs)
        {
            if (!fx.isPlaying && curFrame >= fx.startFrame)
                Start(owner, fx, fx.keepOnEnd);
        }
    }

    /// <summary>Uses an effect's start time if it has one, otherwise its start frame.</summary>
    public static void PlayFX(SceneObject owner, int curFrame, LFloat curTime, StateFX[] fxs)
    {
        foreach (StateFX fx in fxs)
        {
            if (!fx.isPlaying && (fx.startTime > 0f ? curTime >= fx.startTime : curFrame >= fx.startFrame))
                Start(owner, fx, fx.keepOnEnd);
        }
    }

    public static void PlayFX(SceneObject owner, LFloat curTime, ProjectileFX[] fxs)
    {
        foreach (ProjectileFX fx in fxs)
        {
            if (!fx.isPlaying && curTime >= fx.startTime)
                Start(owner, fx, fx.keepOnEnd);
        }
    }

    public static void StopFX(BaseFX[] fxs)
    {
        foreach (BaseFX fx in fxs)
            End(fx, isKept: false);
    }

    /// <summary>Stops the effects of a state that ends in this frame, except those that continue after it.</summary>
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

    /// <summary>Starts those that aren't playing yet.</summary>
    public static void PlayAudio(SceneObject owner, BaseAudioInfo[] sounds)
    {
        foreach (BaseAudioInfo sound in sounds)
        {
            if (!sound.isPlaying)
                Start(owner, sound);
        }
    }

    /// <summary>Starts all of them, even those that are playing, and never stops them.</summary>
    public static void PlayAudioOnce(SceneObject owner, BaseAudioInfo[] sounds)
    {
        foreach (BaseAudioInfo sound in sounds)
            Play(owner, sound);
    }

    /// <inheritdoc cref="PlayAudioOnce(SceneObject, BaseAudioInfo[])"/>
    public static void PlayAudioOnce(ISoundPlayer player, BaseAudioInfo[] sounds) =>
        PlayAudioOnce(player.GetAudioSource().SceneObject, sounds);

    /// <summary>Uses a sound's start time if it has one, otherwise its start frame.</summary>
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

    /// <summary>Stops the sounds of a state that ends in this frame, except those that continue after it.</summary>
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

    // Errors in effects and sounds are only logged: they must not change the simulation on one client.

    private static void Start(SceneObject owner, BaseFX fx, bool mayOutlast = false) =>
        Guard.Run(owner, (fx, mayOutlast), static (owner, start) => start.fx.Play(owner, start.mayOutlast));

    private static void End(BaseFX fx, bool isKept)
    {
        if (!isKept && fx.fxInstance.IsAlive())
            Guard.Run(fx.fxInstance, static shown => FXManager.Instance.Stop(shown));
        fx.Reset();
    }

    private static void Start(SceneObject owner, BaseAudioInfo sound)
    {
        Play(owner, sound);
        sound.isPlaying = true;
    }

    private static void Play(SceneObject owner, BaseAudioInfo sound) =>
        Guard.Run(owner, sound, static (owner, sound) => sound.audioSource = sound.Play(owner));

    private static void End(BaseAudioInfo sound, bool isKept)
    {
        if (!isKept)
            Guard.Run(sound, static sound => sound.Stop());
        sound.Reset();
    }
}
