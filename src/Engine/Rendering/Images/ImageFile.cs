/*
 * Turns four-byte pixels into PNG, TGA, JPEG or OpenEXR files, each returned as a byte array. PNG
 * and TGA are put together here, JPEG goes to the StbImageWrite library and OpenEXR to ExrWriter.
 * Except for JPEG, HasAlpha first looks through the pixels, and a picture that is opaque
 * everywhere is stored without alpha. The input has four bytes per pixel even then, so the loops
 * step through input and output at different rates.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using StbImageWriteSharp;

namespace Engine;

/// <summary>
/// Encodes pixels as <see cref="Graphics.ReadPixels"/> returns them: red, green, blue, alpha, from the top row down.
/// </summary>
public static class ImageFile
{
    private static readonly byte[] PngSignature = [137, 80, 78, 71, 13, 10, 26, 10];
    private static readonly uint[] Checksums = [.. Enumerable.Range(0, 256).Select(value => ChecksumOf((uint)value))];

    public static byte[] Png(ReadOnlySpan<byte> pixels, int width, int height)
    {
        int channels = HasAlpha(pixels) ? 4 : 3;
        // The last three bytes stay zero: the standard compression and filters, and no
        // interlacing.
        Span<byte> header = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], height);
        header[8] = 8; // bits per channel
        // PNG's colour types: 6 has alpha, 2 has none.
        header[9] = (byte)(channels == 4 ? 6 : 2);

        using var file = new MemoryStream();
        file.Write(PngSignature);
        WriteChunk(file, "IHDR"u8, header);
        WriteChunk(file, "IDAT"u8, PackRows(pixels, width, height, channels));
        WriteChunk(file, "IEND"u8, default);
        return file.ToArray();
    }

    public static byte[] Tga(ReadOnlySpan<byte> pixels, int width, int height)
    {
        const int headerSize = 18;
        const byte fromTheTop = 0x20;
        int channels = HasAlpha(pixels) ? 4 : 3;
        byte[] file = new byte[headerSize + width * height * channels];
        file[2] = 2; // colours as they are
        // The field has 16 bits, read as unsigned, so the cast keeps sizes up to 65535 intact.
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(12), (short)width);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(14), (short)height);
        file[16] = (byte)(channels * 8);
        // The low bits tell how many bits of alpha a pixel has.
        file[17] = (byte)(fromTheTop | (channels == 4 ? 8 : 0));
        // TGA stores blue first, so red and blue change places.
        for (int i = 0, at = headerSize; i < width * height; i++, at += channels)
        {
            (file[at], file[at + 1], file[at + 2]) = (pixels[i * 4 + 2], pixels[i * 4 + 1], pixels[i * 4]);
            if (channels == 4)
                file[at + 3] = pixels[i * 4 + 3];
        }
        return file;
    }

    /// <param name="pixels">Their alpha doesn't count.</param>
    /// <param name="width">Pixels in a row.</param>
    /// <param name="height">Rows.</param>
    /// <param name="quality">From 1, small, to 100, true. Up to 90 colours blur.</param>
    public static byte[] Jpeg(ReadOnlySpan<byte> pixels, int width, int height, int quality = 91)
    {
        using var file = new MemoryStream();
        new ImageWriter().WriteJpg(pixels.ToArray(), width, height, ColorComponents.RedGreenBlueAlpha, file, quality);
        return file.ToArray();
    }

    /// <summary>An OpenEXR file with linear colours as half floats, for further editing.</summary>
    public static byte[] Exr(ReadOnlySpan<byte> pixels, int width, int height) =>
        new ExrWriter(HasAlpha(pixels)).Write(pixels, width, height);

    private static bool HasAlpha(ReadOnlySpan<byte> pixels)
    {
        // Alpha is every fourth byte, from the fourth on. One value below 255 is enough to keep
        // the channel.
        for (int i = 3; i < pixels.Length; i += 4)
        {
            if (pixels[i] != byte.MaxValue)
                return true;
        }
        return false;
    }

    /// <summary>Each row as its difference from the one above, which packs well.</summary>
    private static byte[] PackRows(ReadOnlySpan<byte> pixels, int width, int height, int channels)
    {
        const byte differenceFromAbove = 2;
        // One buffer serves all rows. Its first byte names the filter, which PNG wants before each
        // row.
        byte[] row = new byte[1 + width * channels];
        row[0] = differenceFromAbove;
        using var packed = new MemoryStream();
        // The stream writes its last data and checksum when disposed, so this block has to end
        // before the bytes are taken.
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            for (int y = 0; y < height; y++)
            {
                for (int x = 0; x < width; x++)
                for (int channel = 0; channel < channels; channel++)
                {
                    int from = (y * width + x) * 4 + channel;
                    // The first row has none above it, and PNG counts that as zeros.
                    int above = y > 0 ? pixels[from - width * 4] : 0;
                    // The cast wraps around: 10 below 250 gives -240, stored as 16, and a reader
                    // gets 250 + 16 = 266, which wraps back to 10.
                    row[1 + x * channels + channel] = (byte)(pixels[from] - above);
                }
                zip.Write(row);
            }
        }
        return packed.ToArray();
    }

    private static void WriteChunk(Stream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        file.Write(number);
        file.Write(name);
        file.Write(content);
        // The checksum covers name and content but not the length. The first call's sum is carried
        // into the second, and only the end result is inverted.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Checksum(Checksum(uint.MaxValue, name), content));
        file.Write(number);
    }

    private static uint Checksum(uint sum, ReadOnlySpan<byte> content)
    {
        foreach (byte value in content)
            sum = Checksums[(byte)(sum ^ value)] ^ sum >> 8;
        return sum;
    }

    /// <summary>
    /// The CRC-32 of a single byte, bit by bit from the lowest: 128 is shifted down to 1 in seven
    /// steps, and the eighth yields 0xEDB88320.
    /// </summary>
    private static uint ChecksumOf(uint value)
    {
        for (int bit = 0; bit < 8; bit++)
            value = (value & 1) != 0 ? 0xEDB8_8320 ^ value >> 1 : value >> 1;
        return value;
    }
}
