/// <summary>Changes the music.</summary>
public class RoomPlayAudioBehavoir : RoomBehavior
{
    public float audioVolume = 1f;

    /// <summary>Seconds until the music changes.</summary>
    public float delay;
    public SonantAudioClip clip = new();

    protected override void OnActivatedInternal() =>
        AfterSeconds(delay, () => SoundManager.Instance?.PlayMusic(clip, audioVolume));
}
