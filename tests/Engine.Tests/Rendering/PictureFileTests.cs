/*
 * Builds small PNG files by hand, packs them as textures and checks that the size limits hold when
 * they are loaded. A refused picture yields the "Missing" texture, 2 pixels wide, and one log
 * entry with the reason.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;
using Engine;

public class PictureFileTests : PackTest
{
    /// <summary>
    /// 4096 x 4096 is 16,777,216 pixels and passes; 16384 x 1025 is 16,384 more and fails.
    /// </summary>
    [Theory]
    [InlineData("IHDR", 4096, 4096, 1, null)]
    [InlineData("IHDR", 16384, 1025, 1, "a picture of 16384 x 1025 pixels is too large")]
    [InlineData("IHDR", 1, 1, 160, "the picture has far more rows than its size says")]
    [InlineData("CgBI IHDR", 1, 1, 1, "it is no PNG picture")]
    [InlineData("IHDR CgBI", 1, 1, 1, "it is no PNG picture")]
    public void A_small_file_cant_hold_a_huge_picture(
        string firstParts,
        int width,
        int height,
        int megabytes,
        string? problem
    )
    {
        byte[] size = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(size, width);
        BinaryPrimitives.WriteInt32BigEndian(size.AsSpan(4), height);
        IEnumerable<byte> first = firstParts.Split(' ').SelectMany(name => Part(name, size));
        byte[] png = [137, .. "PNG\r\n\x1a\n"u8, .. first, .. Part("IDAT", PackRows(megabytes))];
        string path = Path.Combine(Folder, "art.ab");
        Pack.Write(path, "", [("texture", "Sky", png)]);
        World.Assets.Add(Pack.Open(path));

        Texture sky = World.Assets.Find<Texture>("Sky")!;
        Assert.Equal(problem == null ? ("Sky", width) : ("Missing", 2), (sky.Name, sky.Width));
        // With nothing logged, the default entry has a null text, which matches the null problem.
        Assert.Equal(problem, Logged.SingleOrDefault().Text?.Replace("art.ab/Sky.texture: ", ""));
    }

    private static byte[] Part(string name, byte[] content)
    {
        // The length in front counts the content only, not name or checksum; the checksum stays
        // zero.
        byte[] part = [0, 0, 0, 0, .. Encoding.ASCII.GetBytes(name), .. content, 0, 0, 0, 0];
        BinaryPrimitives.WriteInt32BigEndian(part, content.Length);
        return part;
    }

    /// <summary>Black rows, which hardly take any room.</summary>
    private static byte[] PackRows(int megabytes)
    {
        var packed = new MemoryStream();
        // Disposing writes the end of the compressed data, so it must happen before ToArray.
        using (var rows = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            byte[] black = new byte[1 << 20];
            for (int i = 0; i < megabytes; i++)
                rows.Write(black);
        }
        return packed.ToArray();
    }
}
