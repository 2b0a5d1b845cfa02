namespace EventHandler;

/// <summary>Changes the music.</summary>
public class PlayAudioAction : BaseAction
{
    public float audioVolume = 1f;

    /// <summary>Seconds until the music changes.</summary>
    public float delay;
    public SonantAudioClip clip = new();

    public override void Execute(EventHandlerHandler handler) =>
        After(delay, () => SoundManager.Instance?.PlayMusic(clip, audioVolume));
}
