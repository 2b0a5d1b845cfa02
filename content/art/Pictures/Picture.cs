using System.Buffers.Binary;
using System.IO.Compression;
using Engine;

namespace Art;

/// <summary>A canvas that shapes are painted on with smooth edges.</summary>
public sealed class Picture(int width, int height)
{
    /// <summary>Colours times their alpha, from the top row down.</summary>
    private readonly Color[] pixels = new Color[width * height];

    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>The size of a pixel in units of the drawing area.</summary>
    public float Pixel => 2f / Math.Min(Width, Height);

    public Picture Paint(Area area, Color color) => Paint(area, _ => color);

    /// <param name="area">The shape to paint.</param>
    /// <param name="colorAt">The colour at each place.</param>
    /// <param name="soft">How far the edge fades, in units; at least a pixel.</param>
    public Picture Paint(Area area, Func<Vector2, Color> colorAt, float soft = 0f)
    {
        float fade = MathF.Max(soft, Pixel);
        return Each(
            (point, under) =>
            {
                float cover = Mathf.Clamp01(0.5f - area(point) / fade);
                if (cover <= 0f)
                    return under;
                Color color = colorAt(point);
                float alpha = color.a * cover;
                return new Color(color.r * alpha, color.g * alpha, color.b * alpha, alpha) + under * (1f - alpha);
            }
        );
    }

    /// <summary>Sets every pixel to a colour with alpha; for glows and smoke.</summary>
    public Picture Fill(Func<Vector2, Color> colorAt) =>
        Each(
            (point, _) =>
            {
                Color color = colorAt(point);
                return new(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
            }
        );

    private Picture Each(Func<Vector2, Color, Color> change)
    {
        float unit = Pixel;
        Parallel.For(
            0,
            Height,
            row =>
            {
                for (int column = 0; column < Width; column++)
                {
                    var point = new Vector2((column + 0.5f - Width / 2f) * unit, (Height / 2f - row - 0.5f) * unit);
                    pixels[row * Width + column] = change(point, pixels[row * Width + column]);
                }
            }
        );
        return this;
    }

    /// <summary>Red, green, blue and alpha of one pixel, a byte each; outside the picture the nearest edge pixel.</summary>
    public void Read(int column, int row, Span<byte> into)
    {
        Color color = pixels[Math.Clamp(row, 0, Height - 1) * Width + Math.Clamp(column, 0, Width - 1)];
        float part = color.a > 0f ? 255f / color.a : 0f;
        into[0] = (byte)Math.Clamp(color.r * part + 0.5f, 0f, 255f);
        into[1] = (byte)Math.Clamp(color.g * part + 0.5f, 0f, 255f);
        into[2] = (byte)Math.Clamp(color.b * part + 0.5f, 0f, 255f);
        into[3] = (byte)Math.Clamp(color.a * 255f + 0.5f, 0f, 255f);
    }

    /// <summary>The pixels as bytes. Transparent ones get their neighbours' colour, for clean filtering.</summary>
    public byte[] ToBytes()
    {
        var bytes = new byte[Width * Height * 4];
        for (int i = 0; i < pixels.Length; i++)
            Read(i % Width, i / Width, bytes.AsSpan(i * 4, 4));
        for (int i = 0; i < pixels.Length; i++)
        {
            if (bytes[i * 4 + 3] != 0)
                continue;
            int column = i % Width;
            int row = i / Width;
            for (int near = 0; near < 9; near++)
            {
                int x = Math.Clamp(column + near % 3 - 1, 0, Width - 1);
                int y = Math.Clamp(row + near / 3 - 1, 0, Height - 1);
                int other = (y * Width + x) * 4;
                if (bytes[other + 3] != 0)
                {
                    bytes.AsSpan(other, 3).CopyTo(bytes.AsSpan(i * 4, 3));
                    break;
                }
            }
        }
        return bytes;
    }

    public byte[] ToPng() => Png.Write(Width, Height, ToBytes());
}

/// <summary>Encodes pictures with four bytes per pixel.</summary>
public static class Png
{
    public static byte[] Write(int width, int height, byte[] pixels)
    {
        var file = new MemoryStream();
        file.Write([137, 80, 78, 71, 13, 10, 26, 10]);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        header[8] = 8;
        header[9] = 6;
        Chunk("IHDR"u8, header);

        // Each row as its difference from the one above, which packs smooth pictures well.
        var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
        {
            int length = width * 4;
            var line = new byte[length + 1];
            line[0] = 2;
            for (int row = 0; row < height; row++)
            {
                for (int i = 0; i < length; i++)
                    line[i + 1] = (byte)(pixels[row * length + i] - (row > 0 ? pixels[(row - 1) * length + i] : 0));
                zip.Write(line);
            }
        }
        Chunk("IDAT"u8, packed.ToArray());
        Chunk("IEND"u8, []);
        return file.ToArray();

        void Chunk(ReadOnlySpan<byte> name, byte[] data)
        {
            Span<byte> number = stackalloc byte[4];
            BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
            file.Write(number);
            file.Write(name);
            file.Write(data);
            BinaryPrimitives.WriteUInt32BigEndian(number, Checksum([.. name, .. data]));
            file.Write(number);
        }
    }

    private static uint Checksum(byte[] data)
    {
        uint sum = uint.MaxValue;
        foreach (byte part in data)
        {
            sum ^= part;
            for (int bit = 0; bit < 8; bit++)
                sum = (sum & 1) != 0 ? sum >> 1 ^ 0xEDB88320u : sum >> 1;
        }
        return ~sum;
    }
}
