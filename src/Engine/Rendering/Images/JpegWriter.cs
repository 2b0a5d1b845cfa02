/*
 * Encodes four-byte pixels as a baseline JPEG and ignores their alpha. The constructor derives the
 * rounding steps from the quality; Write puts out the header and then, for each square, brightness
 * and both colour differences in turn. Each goes through the shared buffers: Part fills the
 * square, FindWaves transforms it in place, and WriteSquare rounds it and sends codes to
 * WriteBits. The stream and the waiting bits are never reset, so each file needs a new instance.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace Engine;

/// <summary>
/// Packs a picture as brightness and two differences in colour, in squares of 8 x 8 of which it keeps best what the eye sees
/// best. Numbers, tables and file are those of the JPEG standard in its plainest form.
/// </summary>
internal sealed class JpegWriter
{
    private const int Side = 8;
    private const int Area = Side * Side;
    private const byte EndOfBlock = 0x00;
    /// <summary>
    /// Fifteen zeros in the upper half and a length of 0 in the lower one, for a sixteenth zero.
    /// </summary>
    private const byte SixteenZeros = 0xF0;

    private static readonly int[] BrightnessSteps = Numbers(
        """
        16 11 10 16  24  40  51  61
        12 12 14 19  26  58  60  55
        14 13 16 24  40  57  69  56
        14 17 22 29  51  87  80  62
        18 22 37 56  68 109 103  77
        24 35 55 64  81 104 113  92
        49 64 78 87 103 121 120 101
        72 92 95 98 112 100 103  99
        """
    );

    private static readonly int[] ColorSteps = Numbers(
        """
        17 18 24 47 99 99 99 99
        18 21 26 66 99 99 99 99
        24 26 56 99 99 99 99 99
        47 66 99 99 99 99 99 99
        99 99 99 99 99 99 99 99
        99 99 99 99 99 99 99 99
        99 99 99 99 99 99 99 99
        99 99 99 99 99 99 99 99
        """
    );

    // How many codes there are of 1 to 16 bits, then what they stand for.
    private static readonly byte[] MeanCodes = Convert.FromHexString(
        "00010501010101010100000000000000" + "000102030405060708090A0B"
    );
    private static readonly byte[] DetailCodes = Convert.FromHexString(
        "0002010303020403050504040000017D"
            + "01020300041105122131410613516107227114328191A1082342B1C11552D1F02433627282090A161718191A2526"
            + "2728292A3435363738393A434445464748494A535455565758595A636465666768696A737475767778797A838485"
            + "868788898A92939495969798999AA2A3A4A5A6A7A8A9AAB2B3B4B5B6B7B8B9BAC2C3C4C5C6C7C8C9CAD2D3D4D5D6"
            + "D7D8D9DAE1E2E3E4E5E6E7E8E9EAF1F2F3F4F5F6F7F8F9FA"
    );

    /// <summary>
    /// Static fields are set in the order of the text, so the two code tables have to stand above
    /// these.
    /// </summary>
    private static readonly (int Code, int Length)[] Means = CodesBySymbol(MeanCodes);
    private static readonly (int Code, int Length)[] Details = CodesBySymbol(DetailCodes);

    /// <summary>From the upper left corner to the lower right one, diagonal by diagonal, to and fro.</summary>
    private static readonly int[] ZigZag =
    [
        .. Enumerable
            .Range(0, Area)
            .OrderBy(place => place % Side + place / Side)
            .ThenBy(place => (place % Side + place / Side) % 2 == 0 ? place % Side : place / Side),
    ];

    /// <summary>
    /// Eight samples of one wave after the other, the flat one first. Its smaller factor gives all
    /// waves the same weight; a square filled with v yields 8 * v as its first number.
    /// </summary>
    private static readonly float[] Waves =
    [
        .. Enumerable
            .Range(0, Area)
            .Select(i =>
                MathF.Cos((i % Side * 2 + 1) * (i / Side) * MathF.PI / 16f) * (i < Side ? MathF.Sqrt(0.125f) : 0.5f)
            ),
    ];

    /// <summary>
    /// The first table is for brightness, the second for both colour differences. Both are in row
    /// order, not zigzag.
    /// </summary>
    private readonly int[][] steps;
    private readonly MemoryStream file = new();
    private readonly float[] square = new float[Area];
    private readonly float[] turned = new float[Area];
    private readonly int[] kept = new int[Area];
    /// <summary>
    /// The lowest bitCount bits still wait to be written, fewer than eight between calls. Those
    /// above them are already in the file and get cut off by the cast to a byte.
    /// </summary>
    private uint bits;
    private int bitCount;

    public JpegWriter(int quality)
    {
        quality = System.Math.Clamp(quality, 1, 100);
        // A percentage for the usual steps: 200 at quality 25, 100 at 50, 50 at 75 and 0 at 100.
        int scale = quality < 50 ? 5000 / quality : 200 - quality * 2;
        steps = [Scale(BrightnessSteps), Scale(ColorSteps)];

        // At quality 75 a step of 16 becomes (16 * 50 + 50) / 100 = 8. The lower limit prevents a
        // division by zero, the upper one lets the step fit a byte.
        int[] Scale(int[] usual) => [.. usual.Select(step => System.Math.Clamp((step * scale + 50) / 100, 1, 255))];
    }

    public byte[] Write(ReadOnlySpan<byte> pixels, int width, int height)
    {
        WriteHeader(width, height);
        // Each part has its own last mean, starting from zero as decoders do.
        Span<int> means = stackalloc int[3];
        for (int top = 0; top < height; top += Side)
        for (int left = 0; left < width; left += Side)
        for (int part = 0; part < 3; part++)
        {
            for (int i = 0; i < Area; i++)
            {
                // Squares that stick out repeat the last column and row: at a width of 10, the
                // second square takes columns 8 and 9, then 9 six more times.
                int x = System.Math.Min(left + i % Side, width - 1);
                int y = System.Math.Min(top + i / Side, height - 1);
                square[i] = Part(pixels[((y * width + x) * 4)..], part);
            }
            FindWaves();
            WriteSquare(steps[System.Math.Min(part, 1)], ref means[part]);
        }
        // With three bits waiting, five of these ones complete the byte and the other two are
        // dropped. With none waiting, nothing is written.
        WriteBits(0x7F, 7); // Fills the last byte.
        file.Write([0xFF, 0xD9]);
        return file.ToArray();
    }

    private static float Part(ReadOnlySpan<byte> pixel, int part) =>
        part switch
        {
            0 => 0.299f * pixel[0] + 0.587f * pixel[1] + 0.114f * pixel[2] - 128f,
            1 => -0.168736f * pixel[0] - 0.331264f * pixel[1] + 0.5f * pixel[2],
            _ => 0.5f * pixel[0] - 0.418688f * pixel[1] - 0.081312f * pixel[2],
        };

    /// <summary>Turns the square into the waves that it is the sum of: first along its rows, then along its columns.</summary>
    private void FindWaves()
    {
        // Transform also swaps rows and columns, so the second call works on the columns and turns
        // the result upright again.
        Transform(square, turned);
        Transform(turned, square);

        static void Transform(float[] from, float[] to)
        {
            for (int row = 0; row < Side; row++)
            for (int wave = 0; wave < Side; wave++)
            {
                float sum = 0f;
                for (int i = 0; i < Side; i++)
                    sum += from[row * Side + i] * Waves[wave * Side + i];
                to[wave * Side + row] = sum;
            }
        }
    }

    private void WriteSquare(int[] coarseness, ref int lastMean)
    {
        // The only rounding to whole steps, where detail is lost. Zigzag order puts the finest
        // waves last, so that their zeros form long runs.
        for (int i = 0; i < Area; i++)
            kept[i] = (int)MathF.Round(square[ZigZag[i]] / coarseness[ZigZag[i]]);
        // Only the change from the same part's previous square is stored, which is small where the
        // picture is even.
        WriteNumber(Means, 0, kept[0] - lastMean);
        lastMean = kept[0];

        int zeros = 0;
        foreach (int value in kept.AsSpan(1))
        {
            if (value == 0)
            {
                zeros++;
                continue;
            }
            // A code has room for 15 zeros at most. For 20 zeros before a 3, one code takes 16 and
            // the next says four zeros and two bits, 0x42.
            for (; zeros > 15; zeros -= 16)
                WriteBits(Details[SixteenZeros]);
            WriteNumber(Details, zeros, value);
            zeros = 0;
        }
        // One code stands for all zeros at the end. A square whose last number isn't zero is
        // complete without it.
        if (zeros > 0)
            WriteBits(Details[EndOfBlock]);
    }

    /// <summary>A code for the zeros before it and its length in bits, then the bits.</summary>
    private void WriteNumber((int Code, int Length)[] codes, int zeros, int value)
    {
        // The bits that the size of the value needs: 3 for both 5 and -5, none for 0.
        int length = 32 - BitOperations.LeadingZeroCount((uint)System.Math.Abs(value));
        WriteBits(codes[zeros << 4 | length]);
        // Negative values are lowered by one before the cut, so they start with a 0 bit: 5 is
        // written as 101, -5 as 010.
        WriteBits((value < 0 ? value - 1 : value) & (1 << length) - 1, length);
    }

    private void WriteBits((int Code, int Length) code) => WriteBits(code.Code, code.Length);

    private void WriteBits(int value, int length)
    {
        // The value must have no bits set above its length, or it would change those waiting
        // before it.
        bits = bits << length | (uint)value;
        for (bitCount += length; bitCount >= 8; bitCount -= 8)
        {
            byte next = (byte)(bits >> bitCount - 8);
            file.WriteByte(next);
            if (next == 0xFF)
                file.WriteByte(0); // Tells it from a mark.
        }
    }

    private void WriteHeader(int width, int height)
    {
        file.Write([0xFF, 0xD8]);
        WritePart(0xE0, [.. "JFIF\0"u8, 1, 1, 0, 0, 1, 0, 1, 0, 0]);
        // The file wants the steps in zigzag order, unlike the field.
        for (byte table = 0; table < steps.Length; table++)
            WritePart(0xDB, [table, .. ZigZag.Select(place => (byte)steps[table][place])]);
        Span<byte> size = stackalloc byte[4];
        BinaryPrimitives.WriteUInt16BigEndian(size, (ushort)height);
        BinaryPrimitives.WriteUInt16BigEndian(size[2..], (ushort)width);
        // Height comes before width. Each 0x11 gives a part its full resolution, and the number
        // after it picks the table of steps.
        WritePart(0xC0, [8, .. size, 3, 1, 0x11, 0, 2, 0x11, 1, 3, 0x11, 1]);
        WritePart(0xC4, [0x00, .. MeanCodes]);
        WritePart(0xC4, [0x10, .. DetailCodes]);
        // All three parts share the same two code tables. The bits of the squares follow right
        // after this.
        WritePart(0xDA, [3, 1, 0, 2, 0, 3, 0, 0, 63, 0]);
    }

    private void WritePart(byte mark, ReadOnlySpan<byte> content)
    {
        // The length counts its own two bytes, but not the mark.
        int length = content.Length + 2;
        file.Write([0xFF, mark, (byte)(length >> 8), (byte)length]);
        file.Write(content);
    }

    /// <summary>
    /// Codes count upwards and get a zero appended with each new length. In MeanCodes, symbol 0
    /// gets 00, symbols 1 to 5 get 010 to 110, and symbol 6 gets 1110.
    /// </summary>
    private static (int Code, int Length)[] CodesBySymbol(byte[] table)
    {
        var codes = new (int, int)[256];
        int code = 0;
        int symbol = 16;
        for (int length = 1; length <= 16; length++, code <<= 1)
        {
            for (int i = 0; i < table[length - 1]; i++)
                codes[table[symbol++]] = (code++, length);
        }
        return codes;
    }

    private static int[] Numbers(string text) =>
        [.. text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
}
