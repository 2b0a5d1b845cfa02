/// <summary>The addresses that the game may open in the player's browser.</summary>
public class WebPagesTests
{
    [Theory]
    [InlineData("https://game.example/a?b=c d", "https://game.example/a?b=c%20d")]
    [InlineData("HTTP://game.example", "http://game.example/")]
    [InlineData("file:///bin/sh", null)]
    [InlineData("/bin/sh", null)]
    [InlineData("calc.exe", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void Only_addresses_of_the_web_are_shown(string? address, string? shown)
    {
        var pages = new Pages();
        Assert.Equal(shown != null, pages.Show(address));
        Assert.Equal(shown, pages.Shown);
    }

    private sealed class Pages : Engine.WebPages
    {
        public string? Shown { get; private set; }

        protected override bool Open(Uri page, Action? failed)
        {
            Shown = page.AbsoluteUri;
            return true;
        }
    }
}
