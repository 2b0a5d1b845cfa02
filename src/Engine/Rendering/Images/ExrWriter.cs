/*
 * Builds the whole file in memory: the header, then a table saying where each row starts, then the
 * rows as half floats. The constructor picks three or four channels, and Write goes through them
 * in that order for both the header and the pixels. Write closes the stream when it ends, so an
 * instance can write just one file.
 */
using System.Text;

namespace Engine;

/// <summary>
/// Writes an uncompressed OpenEXR file: rows from the top down, each with its channels one after the other.
/// </summary>
internal sealed class ExrWriter(bool hasAlpha)
{
    private const int Signature = 20000630;
    private const int Version = 2;
    private const int HalfFloats = 1;

    // The format wants channels sorted by name; the numbers are their offsets in a pixel.
    private readonly (string Name, int Place)[] channels = hasAlpha
        ? [("A", 3), ("B", 2), ("G", 1), ("R", 0)]
        : [("B", 2), ("G", 1), ("R", 0)];

    /// <summary>
    /// A byte has 256 possible values, so both curves are worked out once and Write only looks them
    /// up.
    /// </summary>
    private static readonly Half[] Lights = [.. Enumerable.Range(0, 256).Select(static value => LightOf(value / 255f))];
    private static readonly Half[] Shares = [.. Enumerable.Range(0, 256).Select(static value => (Half)(value / 255f))];

    private readonly MemoryStream file = new();

    public byte[] Write(ReadOnlySpan<byte> pixels, int width, int height)
    {
        using var writer = new BinaryWriter(file);
        WriteHeader(writer, width, height);
        // In bytes, at two per half float: 100 pixels with three channels take 600.
        int rowSize = width * channels.Length * sizeof(ushort);
        // The position is now just past the header. The table still to come takes eight bytes per
        // row.
        long firstRow = file.Position + height * sizeof(long);
        // Each row has its number and size before it, four bytes each, so rows of 600 bytes start
        // 608 apart.
        for (int y = 0; y < height; y++)
            writer.Write(firstRow + y * (long)(sizeof(int) * 2 + rowSize));
        for (int y = 0; y < height; y++)
        {
            writer.Write(y);
            writer.Write(rowSize);
            foreach ((_, int place) in channels)
            {
                // Alpha is a share and not a tone, so it skips the sRGB curve.
                Half[] values = place == 3 ? Shares : Lights;
                for (int x = 0; x < width; x++)
                    writer.Write(values[pixels[(y * width + x) * 4 + place]]);
            }
        }
        return file.ToArray();
    }

    private void WriteHeader(BinaryWriter writer, int width, int height)
    {
        writer.Write(Signature);
        writer.Write(Version);
        WriteAttribute(writer, "channels", "chlist", DescribeChannels());
        WriteAttribute(writer, "compression", "compression", [0]);
        // The last column and row are part of the box: a width of 100 gives 0 to 99.
        WriteAttribute(writer, "dataWindow", "box2i", Bytes(0, 0, width - 1, height - 1));
        WriteAttribute(writer, "displayWindow", "box2i", Bytes(0, 0, width - 1, height - 1));
        WriteAttribute(writer, "lineOrder", "lineOrder", [0]);
        WriteAttribute(writer, "pixelAspectRatio", "float", BitConverter.GetBytes(1f));
        WriteAttribute(writer, "screenWindowCenter", "v2f", new byte[8]);
        WriteAttribute(writer, "screenWindowWidth", "float", BitConverter.GetBytes(1f));
        writer.Write((byte)0);
    }

    /// <summary>
    /// A channel takes 18 bytes, its one letter, a zero and four numbers; one more zero ends the
    /// list.
    /// </summary>
    private byte[] DescribeChannels() =>
        [.. channels.SelectMany(static channel => (byte[])[.. Name(channel.Name), .. Bytes(HalfFloats, 0, 1, 1)]), 0];

    private static void WriteAttribute(BinaryWriter writer, string name, string type, byte[] value)
    {
        writer.Write(Name(name));
        writer.Write(Name(type));
        writer.Write(value.Length);
        writer.Write(value);
    }

    private static byte[] Name(string name) => [.. Encoding.ASCII.GetBytes(name), 0];

    private static byte[] Bytes(params int[] numbers) => [.. numbers.SelectMany(BitConverter.GetBytes)];

    /// <summary>Converts an sRGB value to linear light.</summary>
    private static Half LightOf(float tone) =>
        (Half)(tone <= 0.04045f ? tone / 12.92f : Mathf.Pow((tone + 0.055f) / 1.055f, 2.4f));
}
