namespace EventHandler;

/// <summary>Lets the music fade away.</summary>
public class FadeOutAudioAction : BaseAction
{
    public override void Execute(EventHandlerHandler handler) => SoundManager.Instance?.FadeOutMusic(0f);
}
