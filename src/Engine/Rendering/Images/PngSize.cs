using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>
/// Reads the size of a PNG file, without decoding it. Refuses files that would fill the memory: a few kilobytes can hold
/// gigabytes of a single colour, and decoders unpack all rows, even those that the picture has no room for.
/// </summary>
internal static class PngSize
{
    private const int SignatureSize = 8;

    // Around the content of each part: its length and name before it, a checksum after it.
    private const int PartFrame = 12;
    private const int NameOffset = 4;
    private const int ContentOffset = 8;

    private const int MostPixels = 4096 * 4096;

    /// <summary>The longest rows have 16 bits per channel. The rest is for the byte before each row.</summary>
    private const int MostUnpacked = MostPixels * 9;

    /// <summary>No packed byte stands for more.</summary>
    private const int BestPacking = 1032;

    /// <exception cref="InvalidDataException">It is no PNG file, or too large.</exception>
    public static (int Width, int Height) Read(byte[] png)
    {
        const int end = SignatureSize + ContentOffset + 8;
        // Decoders may accept other parts before the header, and would then find another size.
        if (png.Length < end || !png.AsSpan(1, 3).SequenceEqual("PNG"u8) || !IsPart(png, SignatureSize, "IHDR"u8))
            throw new InvalidDataException("it is no PNG picture");
        int width = BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(end - 8));
        int height = BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(end - 4));
        if ((long)width * height > MostPixels)
            throw new InvalidDataException($"a picture of {width} x {height} pixels is too large");
        if (IsTooLong(png))
            throw new InvalidDataException("the picture has far more rows than its size says");
        return (width, height);
    }

    private static bool IsPart(byte[] png, int start, ReadOnlySpan<byte> name) =>
        png.AsSpan(start + NameOffset, name.Length).SequenceEqual(name);

    /// <summary>Whether the rows are longer than those of any allowed picture.</summary>
    private static bool IsTooLong(byte[] png)
    {
        var packed = new MemoryStream();
        for (int start = SignatureSize; start <= png.Length - PartFrame; )
        {
            int length = BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(start));
            if (length < 0 || length > png.Length - PartFrame - start)
                break;
            // With this part, decoders read the rows in another way, which isn't checked here.
            if (IsPart(png, start, "CgBI"u8))
                throw new InvalidDataException("it is no PNG picture");
            if (IsPart(png, start, "IDAT"u8))
                packed.Write(png, start + ContentOffset, length);
            start += PartFrame + length;
        }
        if (packed.Length <= MostUnpacked / BestPacking)
            return false;
        packed.Position = 0;
        using var rows = new ZLibStream(packed, CompressionMode.Decompress);
        var piece = new byte[1 << 16];
        long unpacked = 0;
        for (int read; unpacked <= MostUnpacked && (read = rows.Read(piece)) > 0; )
            unpacked += read;
        return unpacked > MostUnpacked;
    }
}
