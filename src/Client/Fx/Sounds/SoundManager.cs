using Engine;

/// <summary>Plays the sounds of the game.</summary>
public partial class SoundManager : Component
{
    private const string Bank = "Game";

    /// <summary>Null where no scene has brought one.</summary>
    public static SoundManager? Instance => Living<SoundManager>.Instance;

    /// <summary>Makes the game's sounds known to a world, once.</summary>
    public static void LoadSounds(World world)
    {
        if (!world.Audio.HasBank(Bank) && world.Assets.Find<TextAsset>(Bank) is { } sounds)
            world.Audio.LoadBank(Bank, sounds.Bytes);
    }

    /// <summary>Plays a sound that follows the listener.</summary>
    public SonantAudioSource? PlaySound(SonantAudioClip clip, float volume = 1f) =>
        World.Audio.Listener is { } listener ? PlaySound(listener.SceneObject, clip, volume) : null;

    /// <summary>Plays a sound that follows its owner.</summary>
    public SonantAudioSource? PlaySound(SceneObject? owner, SonantAudioClip clip, float volume = 1f)
    {
        if (!owner.IsAlive() || !clip.isValid)
            return null;
        var source = owner.GetOrAddComponent<SonantAudioSource>();
        source.Play(clip, volume);
        return source;
    }

    protected override void OnCreated() => Living<SoundManager>.Instance = this;
}
