using Engine;

/// <summary>Everything that sounds at its object.</summary>
public class SonantAudioSource : Component
{
    private readonly List<SoundInstance> audioInstances = [];

    public void Play(SonantAudioClip clip, float volume)
    {
        SoundInstance sound = World.Audio.Create(PathOf(clip.eventName));
        sound.Volume = volume;
        sound.Position = Transform.Position;
        sound.Start();
        audioInstances.Add(sound);
    }

    public void StopInstance(string eventName)
    {
        string path = PathOf(eventName);
        foreach (SoundInstance sound in audioInstances)
        {
            if (sound.Path == path)
                sound.Stop();
        }
    }

    public void PlayOneShot(SonantAudioClip clip, float volume) => Play(clip, volume);

    /// <param name="remove">Forgets the sounds, too.</param>
    public void StopAllInstance(bool remove)
    {
        audioInstances.ForEach(static sound => sound.Stop());
        if (remove)
            audioInstances.Clear();
    }

    public void PauseAllInstance(bool pause) => audioInstances.ForEach(sound => sound.IsPaused = pause);

    protected override void OnLateFrame()
    {
        audioInstances.RemoveAll(static sound => sound.State == PlaybackState.Stopped);
        foreach (SoundInstance sound in audioInstances)
            sound.Position = Transform.Position;
    }

    protected override void OnDestroyed() => audioInstances.ForEach(static sound => sound.Stop());

    internal static string PathOf(string eventName) =>
        eventName.StartsWith(Audio.PathStart, StringComparison.Ordinal) ? eventName : Audio.PathStart + eventName;
}
