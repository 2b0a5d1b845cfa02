/*
 * Keeps the sounds of one object in two lists: those that have started and those that wait for the
 * sound banks. Play creates an instance and either starts it at once or queues it; an instance
 * that starts registers itself here through Add. Each late frame then moves the started sounds to
 * the object, drops those that no longer play and, once the banks are loaded, starts the queue.
 * Music can be handed to another source in either state.
 */
using Engine;

/// <summary>Plays sounds at its object's position.</summary>
public class SonantAudioSource : Component
{
    /// <summary>
    /// Scratch list for CopyBgmTo, shared by all sources and empty between calls.
    /// </summary>
    private static readonly List<SonantAudioInstance> _bgms = World.ListUntilChange<SonantAudioInstance>();

    private readonly List<SonantAudioInstance> audioInstances = [];

    /// <summary>Sounds that start when the banks are loaded.</summary>
    private readonly List<SonantAudioInstance> pendingAudioInstances = [];

    // Set by panels, but without effect on sounds.
    [Unread]
    public int priority;

    [Unread]
    public float pitch = 1f;

    public SonantAudioInstance Play(
        SonantAudioClip clip,
        SonantAudioType type,
        float volume,
        float fadeInStep,
        float fadeOutStep
    )
    {
        // The source is set even before the start, so that stopping a queued sound can find the
        // queue and remove it.
        var sound = new SonantAudioInstance(clip, volume, type, fadeInStep, fadeOutStep) { audioSource = this };
        // With sound disabled, the caller still gets an instance, but it is in neither list and
        // stays silent.
        if (!SoundManager.enableSonant)
            return sound;
        if (SonantBankLoader.banksLoaded)
            sound.LoadAndPlay(this);
        else
            pendingAudioInstances.Add(sound);
        return sound;
    }

    public void PlayOneShot(SonantAudioClip clip, float volume) => Play(clip, SonantAudioType.Sound, volume, 0f, 0f);

    /// <summary>Adds a sound, removing it from its previous source.</summary>
    public void Add(SonantAudioInstance sound)
    {
        // Also runs when the sound already belongs to this source, as it does when started by
        // Play; this keeps it from being listed twice.
        sound.audioSource?.Remove(sound);
        sound.audioSource = this;
        audioInstances.Add(sound);
    }

    public void Remove(SonantAudioInstance sound)
    {
        audioInstances.Remove(sound);
        pendingAudioInstances.Remove(sound);
    }

    /// <param name="remove">Has no effect: stopped sounds are always removed.</param>
    public void StopInstance(string eventName, bool remove = false)
    {
        pendingAudioInstances.RemoveAll(sound => sound.clipName == eventName);
        for (int i = audioInstances.Count - 1; i >= 0; i--)
        {
            SonantAudioInstance sound = audioInstances[i];
            if (sound.clipName != eventName)
                continue;
            // With a fade-out step this may only begin the fade, yet the sound leaves the list at
            // once and no longer follows the object.
            sound.Stop(false);
            audioInstances.Remove(sound);
        }
    }

    /// <param name="remove">Whether to remove the sounds as well.</param>
    public void StopAllInstance(bool remove)
    {
        pendingAudioInstances.Clear();
        // Backwards, since an instance without a loaded sound removes itself from the list in
        // Stop. Others stay listed, if not cleared below, until a late frame finds them no longer
        // playing.
        for (int i = audioInstances.Count - 1; i >= 0; i--)
            audioInstances[i].Stop(false);
        if (remove)
            audioInstances.Clear();
    }

    public void PauseAllInstance(bool pause)
    {
        foreach (SonantAudioInstance sound in audioInstances)
            sound.Pause(pause);
    }

    /// <summary>Sets the volume for a type of sounds. Each sound keeps its relative volume.</summary>
    public void SetVolume(float v, SonantAudioType type)
    {
        SetVolume(audioInstances, v, type);
        // Queued sounds only store the new volume, which is applied when they start.
        SetVolume(pendingAudioInstances, v, type);
    }

    public void SetBgmVolume(float v) => SetVolume(v, SonantAudioType.Music);

    public void SetSoundVolume(float v) => SetVolume(v, SonantAudioType.Sound);

    public void SetVoiceVolume(float v) => SetVolume(v, SonantAudioType.Voice);

    public void UpdateAudioInstance3DAttributes(SonantAudioInstance sound) => sound.UpdatePosition(Transform.Position);

    /// <summary>Moves the music to another source without interrupting it.</summary>
    public void CopyBgmTo(SonantAudioSource target)
    {
        // Collected first, because Add removes each sound from the list being read here.
        _bgms.AddRange(audioInstances.Where(static sound => sound.type == SonantAudioType.Music));
        _bgms.ForEach(target.Add);
        _bgms.Clear();
        foreach (SonantAudioInstance sound in pendingAudioInstances.ToArray())
        {
            if (sound.type != SonantAudioType.Music)
                continue;
            pendingAudioInstances.Remove(sound);
            sound.audioSource = target;
            target.pendingAudioInstances.Add(sound);
        }
    }

    protected override void OnLateFrame()
    {
        Vector3 place = Transform.Position;
        for (int i = audioInstances.Count - 1; i >= 0; i--)
        {
            SonantAudioInstance sound = audioInstances[i];
            sound.UpdatePosition(place);
            // A sound that isn't playing skips its fade-out, so this releases it and removes it
            // from the list immediately.
            if (!sound.isPlaying)
                sound.Stop(true);
        }
        if (pendingAudioInstances.Count == 0 || !SonantBankLoader.banksLoaded)
            return;
        // Copied and cleared first, because starting a sound changes the queue. One that can't
        // start isn't tried again.
        SonantAudioInstance[] waiting = [.. pendingAudioInstances];
        pendingAudioInstances.Clear();
        foreach (SonantAudioInstance sound in waiting)
            sound.LoadAndPlay(this);
    }

    protected override void OnDestroyed() => StopAllInstance(false);

    internal static string PathOf(string eventName) =>
        eventName.StartsWith(Audio.PathStart, StringComparison.Ordinal) ? eventName : Audio.PathStart + eventName;

    private static void SetVolume(List<SonantAudioInstance> sounds, float v, SonantAudioType type)
    {
        foreach (SonantAudioInstance sound in sounds)
        {
            // For example, a sound created at 0.4 under a setting of 0.8 has a share of 0.5, so a
            // setting of 0.6 gives 0.3.
            if (sound.type == type)
                sound.Adjust(v);
        }
    }
}
