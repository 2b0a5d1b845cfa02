/*
 * Encodes small pictures with ImageFile and checks them, PNG and JPEG by decoding them with
 * Raylib, TGA and EXR by their bytes.
 */
using Engine;
using Raylib_cs;

public class ImageFileTests
{
    /// <summary>
    /// Neither side is a multiple of 8, so JPEG blocks at the edges are only partly filled. The
    /// gradient stays within a byte: 20 * 12 = 240 and 9 * 25 = 225.
    /// </summary>
    private const int Width = 21;
    private const int Height = 10;

    /// <summary>Makes a colour gradient, partly transparent at the left if <paramref name="isClear"/> is set.</summary>
    private static byte[] Picture(bool isClear) =>
        [
            .. Enumerable
                .Range(0, Width * Height)
                .SelectMany(i =>
                    new[]
                    {
                        (byte)(i % Width * 12),
                        (byte)(i / Width * 25),
                        (byte)(255 - i % Width * 12),
                        (byte)(isClear && i % Width < 3 ? 40 : 255),
                    }
                ),
        ];

    /// <summary>
    /// Asks for each pixel's colour instead of copying memory, so the result is RGBA whatever
    /// format the decoder chose.
    /// </summary>
    private static byte[] Read(byte[] file, string type)
    {
        Image image = Raylib.LoadImageFromMemory(type, file);
        Assert.Equal((Width, Height), (image.Width, image.Height));
        var pixels = new byte[Width * Height * 4];
        for (int i = 0; i < Width * Height; i++)
        {
            Raylib_cs.Color color = Raylib.GetImageColor(image, i % Width, i / Width);
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (
                color.R,
                color.G,
                color.B,
                color.A
            );
        }
        Raylib.UnloadImage(image);
        return pixels;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_png_picture_comes_back_as_it_was(bool isClear) =>
        Assert.Equal(Picture(isClear), Read(ImageFile.Png(Picture(isClear), Width, Height), ".png"));

    [Fact]
    public void A_jpeg_picture_comes_back_nearly_as_it_was()
    {
        byte[] picture = Picture(isClear: false);
        byte[] found = Read(ImageFile.Jpeg(picture, Width, Height, quality: 95), ".jpg");
        // JPEG loses detail, so each channel may be off by up to 12.
        Assert.All(picture.Zip(found), pair => Assert.InRange(pair.Second - pair.First, -12, 12));
    }

    [Fact]
    public void A_tga_picture_holds_blue_green_red_from_the_top_down()
    {
        byte[] file = ImageFile.Tga([1, 2, 3, 255, 4, 5, 6, 255], 1, 2);
        // The header has 18 bytes: type 2 is uncompressed colour, then come width 1, height 2, 24
        // bits and 32 for rows from the top. The pixel 1, 2, 3 follows as 3, 2, 1, without its
        // alpha.
        Assert.Equal([0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 2, 0, 24, 32, 3, 2, 1, 6, 5, 4], file);
    }

    [Fact]
    public void An_exr_picture_holds_light()
    {
        byte[] file = ImageFile.Exr([255, 188, 0, 255], 1, 1);
        // With one pixel, the last six bytes are its three half floats, in the order blue, green,
        // red. The 188 becomes 0.5029 because EXR holds linear light.
        float[] colors = [.. file[^6..].Chunk(2).Select(static half => (float)BitConverter.ToHalf(half))];
        Assert.Equal([0f, 0.5029f, 1f], colors.Select(static color => MathF.Round(color, 4)));
    }
}
