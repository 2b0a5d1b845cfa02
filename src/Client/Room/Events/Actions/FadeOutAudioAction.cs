namespace EventHandler;

/// <summary>Fades out the music.</summary>
public class FadeOutAudioAction : BaseAction
{
    public override void Execute(EventHandlerHandler handler) => SoundManager.Instance?.FadeOutMusic(0f);
}
