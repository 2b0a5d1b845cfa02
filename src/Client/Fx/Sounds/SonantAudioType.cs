/// <summary>
/// Selects which global volume SoundManager.LoudnessOf applies to a sound.
/// </summary>
public enum SonantAudioType
{
    Sound,
    Music,
    Voice,
}
