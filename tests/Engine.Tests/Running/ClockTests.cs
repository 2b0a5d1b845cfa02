/*
 * Tests that holds on the clock count per holder and not per call, and that a scale set during a
 * hold waits for its end.
 */
using Engine;

public class ClockTests : WorldTest
{
    [Fact]
    public void Time_stands_still_until_nobody_holds_it()
    {
        var menu = new SceneObject("Menu");
        var box = new SceneObject("Box");
        World.Clock.TimeScale = 0.5f;
        World.Clock.Hold(menu, true);
        World.Clock.Hold(menu, true);
        World.Clock.Hold(box, true);
        World.Clock.Hold(menu, false);
        World.Step(0.1f);
        Assert.Equal((0f, 0f), (World.Clock.TimeScale, World.Clock.Time));
        World.Clock.TimeScale = 2f;
        Assert.Equal(0f, World.Clock.TimeScale);
        // Destroying the last holder frees the clock. The waiting scale of 2 then turns one step
        // of 0.1 into 0.2.
        box.Destroy();
        World.Step(0.1f);
        Assert.Equal((2f, 0.2f), (World.Clock.TimeScale, World.Clock.Time));
    }
}
