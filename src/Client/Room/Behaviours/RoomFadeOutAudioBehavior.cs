/// <summary>Fades out the music.</summary>
public class RoomFadeOutAudioBehavior : RoomBehaviorRepeatable
{
    protected override void OnActivatedInternal()
    {
        SoundManager.Instance?.FadeOutMusic(0f);
        // Ends the run at once, so a repeat waits only for executionCooldown.
        End();
    }
}
