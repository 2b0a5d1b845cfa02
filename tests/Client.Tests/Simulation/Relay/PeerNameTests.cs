/// <summary>Names that come from other people's machines.</summary>
public sealed class PeerNameTests : WorldTest
{
    [Theory]
    [InlineData("Anna 李雷 [x]", "Anna 李雷 [x]")]
    [InlineData("[ff0000]An[b]na[-]", "Anna")]
    [InlineData("[ff[b]0000]Anna", "Anna")]
    [InlineData("[ff\n0000]Anna", "Anna")]
    [InlineData("An\r\nna\t\u0007\u2028", "Anna")]
    [InlineData("[url=x]0123456789012345678[/url]𠮷5", "0123456789012345678𠮷")]
    [InlineData("\u202EannA\u202C\u200B", "annA")]
    [InlineData(" [i]\u200F ", "")]
    [InlineData("KEY", "")]
    public void They_change_nothing_around_them(string name, string shown)
    {
        World.Localization.Load("KEY = A text of the game"u8.ToArray());
        Assert.Equal(shown, PeerName.Clean(name));
    }
}
