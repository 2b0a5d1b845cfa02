using Engine;

/// <summary>The sounds of an attack's hits, set on the same template as its <see cref="HitOnFX"/>.</summary>
public class HitOnAudio : Component
{
    public BaseAudioInfo? audioClip;
    public BaseAudioInfo? critAudioClip;
    public BaseAudioInfo? blockAudioClip;
    public BaseAudioInfo? breakAttackAudioClip;
    public BaseAudioInfo? backAttackAudioClip;
}
