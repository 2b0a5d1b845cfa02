namespace Engine;

/// <summary>A recorded sound: the bytes of a WAV file and what its header says.</summary>
public sealed class SoundSample : EngineObject
{
    /// <summary>Throws <see cref="InvalidDataException"/> when the bytes are no complete uncompressed WAV file.</summary>
    public SoundSample(string name, byte[] wav)
    {
        Name = name;
        Wav = wav;
        Length = WavHeader.ReadLength(name, wav);
    }

    public string Name { get; }

    /// <summary>The whole file.</summary>
    public byte[] Wav { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }
}
