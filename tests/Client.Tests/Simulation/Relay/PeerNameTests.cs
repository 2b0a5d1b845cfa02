/// <summary>Names that come from other people's machines.</summary>
public sealed class PeerNameTests
{
    /// <summary>
    /// The third name keeps 20 code points: 3 for the tag, 16 digits and 𠮷, which stays whole
    /// although it takes two UTF-16 units.
    /// </summary>
    [Theory]
    [InlineData("Anna 李雷 [b]", "Anna 李雷 [b]")]
    [InlineData("An\r\nna\t\u0007\u2028", "Anna")]
    [InlineData("[b]0123456789012345𠮷5", "[b]0123456789012345𠮷")]
    [InlineData("\u202EannA\u202C\u200B", "annA")]
    [InlineData(" \u200F ", "")]
    public void They_change_nothing_around_them(string name, string shown) => Assert.Equal(shown, PeerName.Clean(name));
}
