namespace EventHandler;

/// <summary>Changes the music.</summary>
public class PlayAudioAction : BaseAction, ILaterMusic
{
    public float audioVolume = 1f;

    /// <summary>Seconds until the music changes.</summary>
    public float delay;
    public SonantAudioClip clip = new();

    IEnumerable<string> ILaterMusic.LaterMusic => [clip.eventName];

    public override void Execute(EventHandlerHandler handler) =>
        After(delay, () => SoundManager.Instance?.PlayMusic(clip, audioVolume));
}
