/*
 * Pins the window's size to about 16:9: two thirds of the monitor's height, as 960 of 1440, but at
 * least 720 where that fits, and no wider than the monitor.
 */
using Desktop;

/// <summary>The size of the window on different monitors.</summary>
public class WindowPlaceTests
{
    [Theory]
    [InlineData(800, 600, 800, 450)]
    [InlineData(1366, 768, 1280, 720)]
    [InlineData(1920, 1080, 1280, 720)]
    [InlineData(3440, 1440, 1706, 960)]
    [InlineData(3840, 2160, 2560, 1440)]
    [InlineData(1080, 1920, 1079, 607)]
    public void It_is_large_but_not_too_large(int monitorWidth, int monitorHeight, int width, int height) =>
        Assert.Equal((width, height), WindowPlace.Choose(monitorWidth, monitorHeight));
}
