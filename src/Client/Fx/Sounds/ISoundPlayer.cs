/// <summary>An object with an audio source of its own.</summary>
public interface ISoundPlayer
{
    SonantAudioSource GetAudioSource();
}
