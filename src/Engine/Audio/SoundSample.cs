namespace Engine;

/// <summary>A recorded sound.</summary>
public sealed class SoundSample : EngineObject
{
    /// <summary>Throws <see cref="InvalidDataException"/> when the bytes are no complete uncompressed WAV file.</summary>
    public SoundSample(string name, byte[] wav)
    {
        Name = name;
        Wave = new(name, wav);
        Length = (float)Wave.Left.Length / Wave.Rate;
    }

    public string Name { get; }
    public SoundWave Wave { get; }

    /// <summary>How long the sound is, in seconds.</summary>
    public float Length { get; }
}
