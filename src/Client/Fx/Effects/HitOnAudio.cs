using Engine;

/// <summary>The sounds of an attack's hits, authored beside its <see cref="HitOnFX"/>.</summary>
public class HitOnAudio : Component
{
    public BaseAudioInfo? audioClip;
    public BaseAudioInfo? critAudioClip;
    public BaseAudioInfo? blockAudioClip;
    public BaseAudioInfo? breakAttackAudioClip;
    public BaseAudioInfo? backAttackAudioClip;
}
