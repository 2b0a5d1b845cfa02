/// <summary>Something with a place of its own for its sounds.</summary>
public interface ISoundPlayer
{
    SonantAudioSource GetAudioSource();
}
