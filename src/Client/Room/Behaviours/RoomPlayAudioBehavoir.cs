/// <summary>Changes the music of the fight, but not the one for its result.</summary>
public class RoomPlayAudioBehavoir : RoomBehavior, ILaterMusic
{
    public float audioVolume = 1f;

    /// <summary>Seconds until the music changes.</summary>
    public float delay;
    public SonantAudioClip clip = new();

    IEnumerable<string> ILaterMusic.LaterMusic => [clip.eventName];

    protected override void OnActivatedInternal() =>
        AfterSeconds(
            delay,
            () =>
            {
                if (!RoomStatic.status.isBattleEnded)
                    SoundManager.Instance?.PlayMusic(clip, audioVolume);
            }
        );
}
