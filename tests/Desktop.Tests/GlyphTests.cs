using Desktop;
using Engine;

public class GlyphTests
{
    private readonly byte[] font;

    public GlyphTests()
    {
        using var world = new World();
        world.Assets.AddPacks(world.Paths.Content);
        font = world.Ui.DefaultFont.File!.Bytes;
    }

    [Theory]
    [InlineData('H', 0, 24 * 0.733f)]
    [InlineData('p', -24 * 0.21f, 24 * 0.55f)]
    [InlineData('战', -24 * 0.08f, 24 * 0.84f)]
    public void A_letter_stands_on_the_base_line_at_the_size_of_its_em(char letter, float bottom, float top)
    {
        Assert.True(new RaylibGlyphs().TryRasterize(font, letter, 24, out GlyphImage image));
        Assert.Equal(image.Width * image.Height, image.Coverage.Length);
        Assert.Equal(bottom, image.OffsetY, 1.6f);
        Assert.Equal(top, image.OffsetY + image.Height, 1.6f);
        Assert.True(image.Coverage.Max() > 200);
    }

    [Fact]
    public void A_letter_that_the_font_lacks_is_reported() =>
        Assert.False(new RaylibGlyphs().TryRasterize(font, 0x1F600, 24, out _));
}
