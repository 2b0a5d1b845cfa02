/*
 * Works out how long a WAV file plays without decoding a sample: it walks the chunks, keeps the
 * bytes per second from the format and divides the size of the data chunk by them.
 */
using System.Buffers.Binary;

namespace Engine;

/// <summary>Reads as much of a WAV file as its length takes.</summary>
internal static class WavHeader
{
    private const int ChunkHeaderSize = 8;

    public static float ReadLength(string name, ReadOnlySpan<byte> wav)
    {
        if (wav.Length < 12 || !wav[..4].SequenceEqual("RIFF"u8) || !wav[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException($"Sound \"{name}\" is no WAV file");
        uint bytesPerSecond = 0;
        ReadOnlySpan<byte> rest = wav[12..];
        while (rest.Length >= ChunkHeaderSize)
        {
            ReadOnlySpan<byte> id = rest[..4];
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            rest = rest[ChunkHeaderSize..];
            if (size > rest.Length)
                break;
            if (id.SequenceEqual("fmt "u8) && size >= 16)
                bytesPerSecond = BinaryPrimitives.ReadUInt32LittleEndian(rest[8..]);
            // Data counts only after a format with a rate above zero, which also rules out a
            // division by zero. At 176400 bytes a second, 352800 bytes last 2 seconds.
            if (id.SequenceEqual("data"u8) && bytesPerSecond > 0)
                return (float)size / bytesPerSecond;
            rest = rest[(int)System.Math.Min(size + (size & 1), (uint)rest.Length)..];
        }
        throw new InvalidDataException($"Sound \"{name}\" is cut off or has no samples");
    }
}
