using Engine;

/// <summary>Plays the sounds of the game.</summary>
public class SoundManager : Component
{
    private static SoundManager? instance;

    /// <summary>Null where no scene has brought one.</summary>
    public static SoundManager? Instance => instance.OrNone();

    /// <summary>The same from everywhere: it sounds at the listener.</summary>
    public SonantAudioSource? PlaySound(SonantAudioClip clip, float volume = 1f) =>
        World.Audio.Listener is { } listener ? PlaySound(listener.SceneObject, clip, volume) : null;

    /// <summary>Sounds where the owner is, and moves along.</summary>
    public SonantAudioSource? PlaySound(SceneObject? owner, SonantAudioClip clip, float volume = 1f)
    {
        if (!owner.IsAlive() || !clip.isValid)
            return null;
        var source = owner.GetOrAddComponent<SonantAudioSource>();
        source.Play(clip, volume);
        return source;
    }

    protected override void OnCreated() => instance = this;
}
