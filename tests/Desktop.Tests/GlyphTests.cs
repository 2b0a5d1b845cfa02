/*
 * Rasterizes letters from the game's own fonts and checks their size, their place on the base line
 * and that they leave visible ink.
 */
using Desktop;
using Engine;

public class GlyphTests
{
    private readonly Font panels;
    private readonly byte[] font;

    public GlyphTests()
    {
        // The world is gone after the constructor, so the font and its bytes are kept in fields.
        using var world = new World();
        world.Assets.AddPacks(world.Paths.Content);
        panels = world.Ui.DefaultFont;
        font = panels.File!.Bytes;
    }

    /// <summary>
    /// Bottom and top are shares of the em: at 24 pixels a p reaches 24 * 0.21 = 5 below the base
    /// line and 13.2 above it. The tolerance leaves room for whole pixels.
    /// </summary>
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

    [Theory]
    [InlineData("Größe, Привет, こんにちは, สวัสดี, 안녕, 語氣, Zażółć, Ğüneş, Nguyễn, €5 ♥")]
    [InlineData(
        "战斗即将开始 まもなく戦闘が始まります 전투가 시작됩니다 เตรียมอาวุธให้พร้อม Łódź Čeština Ελλάδα ★♪ サーバー ㅋㅋ"
    )]
    public void Players_of_many_languages_can_read_their_names(string names)
    {
        foreach (System.Text.Rune letter in names.EnumerateRunes().Where(static letter => letter.Value != ' '))
        {
            // The default font needn't have every letter itself; For picks the one to use, and its
            // bytes are rasterized.
            Font own = panels.For(letter.Value);
            Assert.True(own.Tables.Has(letter.Value), $"{letter} is missing");
            Assert.True(new RaylibGlyphs().TryRasterize(own.File!.Bytes, letter.Value, 24, out GlyphImage image));
            Assert.Contains(image.Coverage, static pixel => pixel > 100);
        }
    }

    [Fact]
    public void A_letter_that_the_font_lacks_is_reported() =>
        Assert.False(new RaylibGlyphs().TryRasterize(font, 0x1F600, 24, out _));
}
