/*
 * Decodes the bytes of a WAV file into arrays of floats, all within the constructor. FindParts
 * walks the file's chunks and hands back the format and the samples; once the format is checked,
 * ReadSide picks one side out of the interleaved samples, and ReadWhole scales those that are
 * whole numbers. A format that isn't supported ends in an InvalidDataException.
 */
using System.Buffers.Binary;

namespace Engine;

/// <summary>A recorded sound as numbers from -1 to 1. Both sides are the same array where it was recorded with one microphone.</summary>
public sealed class SoundWave
{
    private const int PlainNumbers = 1;
    private const int Fractions = 3;
    private const int Extended = 0xFFFE;
    private const int ExtendedTag = 24;

    internal SoundWave(string name, ReadOnlySpan<byte> wav)
    {
        // The format that comes back has at least 16 bytes, so the reads below, up to byte 15,
        // need no length checks.
        ReadOnlySpan<byte> data = FindParts(name, wav, out ReadOnlySpan<byte> format);
        int kind = BinaryPrimitives.ReadUInt16LittleEndian(format);
        // Here the actual kind stands further back, in bytes 24 and 25, which a short format chunk
        // doesn't have.
        if (kind == Extended && format.Length > ExtendedTag + 1)
            kind = BinaryPrimitives.ReadUInt16LittleEndian(format[ExtendedTag..]);
        int sides = BinaryPrimitives.ReadUInt16LittleEndian(format[2..]);
        Rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
        int size = BinaryPrimitives.ReadUInt16LittleEndian(format[14..]) / 8;
        bool isKnown = kind == PlainNumbers && size is >= 1 and <= 4 || kind == Fractions && size == 4;
        if (!isKnown || sides == 0 || Rate <= 0)
            throw new InvalidDataException($"Sound \"{name}\" is compressed, or made in a way that can't be played");
        Left = ReadSide(data, size, sides, side: 0, kind == Fractions);
        Right = sides == 1 ? Left : ReadSide(data, size, sides, side: 1, kind == Fractions);
    }

    /// <summary>Samples a second.</summary>
    public int Rate { get; }
    public float[] Left { get; }
    public float[] Right { get; }

    private static ReadOnlySpan<byte> FindParts(string name, ReadOnlySpan<byte> wav, out ReadOnlySpan<byte> format)
    {
        const int HeaderSize = 8;
        if (wav.Length < 12 || !wav[..4].SequenceEqual("RIFF"u8) || !wav[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException($"Sound \"{name}\" is no WAV file");
        format = default;
        ReadOnlySpan<byte> rest = wav[12..];
        while (rest.Length >= HeaderSize)
        {
            ReadOnlySpan<byte> id = rest[..4];
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            rest = rest[HeaderSize..];
            // A chunk that claims more bytes than are left ends the search. Past this check the
            // size fits an int, so the casts below can't overflow.
            if (size > rest.Length)
                break;
            if (id.SequenceEqual("fmt "u8) && size >= 16)
                format = rest[..(int)size];
            if (id.SequenceEqual("data"u8) && format.Length > 0)
                return rest[..(int)size];
            // Chunks are padded to an even size: one of 5 bytes takes up 6. The minimum allows for
            // a last chunk without its padding.
            rest = rest[(int)System.Math.Min(size + (size & 1), (uint)rest.Length)..];
        }
        throw new InvalidDataException($"Sound \"{name}\" is cut off or has no samples");
    }

    private static float[] ReadSide(ReadOnlySpan<byte> data, int size, int sides, int side, bool isFraction)
    {
        // The division drops an incomplete group at the end. With 2-byte samples and two sides, 10
        // bytes give 2 numbers for each side, and the second one of side 1 starts at byte (1 * 2 +
        // 1) * 2 = 6.
        var numbers = new float[data.Length / (size * sides)];
        for (int i = 0; i < numbers.Length; i++)
        {
            ReadOnlySpan<byte> number = data.Slice((i * sides + side) * size, size);
            numbers[i] = isFraction ? BinaryPrimitives.ReadSingleLittleEndian(number) : ReadWhole(number);
        }
        return numbers;
    }

    /// <summary>8-bit samples are unsigned in WAV files; larger ones are signed.</summary>
    private static float ReadWhole(ReadOnlySpan<byte> number) =>
        number.Length switch
        {
            1 => (number[0] - 128) / 128f,
            2 => BinaryPrimitives.ReadInt16LittleEndian(number) / 32768f,
            3 => ((sbyte)number[2] * 65536 + number[1] * 256 + number[0]) / 8388608f,
            _ => BinaryPrimitives.ReadInt32LittleEndian(number) / 2147483648f,
        };
}
