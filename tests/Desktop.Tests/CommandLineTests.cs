/*
 * Checks that CommandLine.Parse turns words into options, or returns null with a reason, and that
 * the help lists the scenes. Whole results are compared, which relies on CommandLine being equal
 * by value.
 */
using Desktop;
using Engine;

public class CommandLineTests
{
    [Fact]
    public void Options_come_in_any_order()
    {
        string[] words = ["--frames", "30", "--size", "800x600", "--scene", "Arena", "--screenshot", "a.png"];
        CommandLine? options = CommandLine.Parse(words, out _);
        Assert.Equal(
            new CommandLine
            {
                Frames = 30,
                Size = (800, 600),
                Scene = "Arena",
                Screenshot = "a.png",
            },
            options
        );
        Assert.Equal(
            new() { IsHeadless = true, Frames = 5 },
            CommandLine.Parse(["--headless", "--frames", "5"], out _)
        );
        Assert.Equal(new() { Relay = "[::1]:3010" }, CommandLine.Parse(["--relay", "[::1]:3010"], out _));
        Assert.True(CommandLine.Parse(["--help"], out _)!.WantsHelp);
    }

    [Fact]
    public void Servers_may_be_named()
    {
        string[] words = ["--relay", "localhost:3010", "--update", "localhost:6688"];
        Assert.Equal(new() { Relay = "127.0.0.1:3010", Update = "127.0.0.1:6688" }, CommandLine.Parse(words, out _));
        // Names under .invalid are reserved and never resolve, so the lookup fails on any network.
        Assert.Null(CommandLine.Parse(["--relay", "nowhere.invalid:3010"], out string problem));
        Assert.StartsWith("Can't find the server nowhere.invalid: ", problem);
    }

    [Fact]
    public void The_help_has_a_line_for_every_scene()
    {
        using var world = new World();
        ClientStart.Prepare(world, ClientStart.FirstScene);
        ClientStart.OpenPacks(world);
        IEnumerable<string> lines = CommandLine.Scenes.Split('\n').Where(static line => line.StartsWith("  "));
        // A line such as "  Arena ..." splits into two empty strings, the name and the rest, hence
        // index 2. Both sides are sorted, so a missing, surplus or doubled scene fails but the
        // order is free.
        Assert.Equal(world.Assets.SceneNames.Order(), lines.Select(static line => line.Split(' ', 4)[2]).Order());
    }

    [Theory]
    [InlineData("--frames")]
    [InlineData("--frames", "0")]
    [InlineData("--size", "800")]
    [InlineData("--size", "800x99999")]
    [InlineData("--scene")]
    [InlineData("--relay", "127.0.0.1")]
    [InlineData("--relay", "localhost")]
    [InlineData("--update", "localhost:70000")]
    [InlineData("--update", ":6688")]
    [InlineData("--sceen", "Arena")]
    [InlineData("--screenshot", "a.png")]
    [InlineData("--screenshot", "a.png", "--frames", "3", "--headless")]
    public void What_makes_no_sense_is_refused_with_a_reason(params string[] words)
    {
        Assert.Null(CommandLine.Parse(words, out string problem));
        // The reason has to name the option at fault, which each case puts first. The port 70000,
        // for example, lies above the limit of 65535.
        Assert.Contains(words[0], problem);
    }
}
