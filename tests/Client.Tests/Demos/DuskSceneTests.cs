/*
 * Opens the scene "Dusk" and checks that a lamp's light is off after 15 seconds, on after the hero
 * is set down near it and walks for half a second, and off again 15 seconds later.
 */
using Engine;

public class DuskSceneTests : WorldTest
{
    [Fact]
    public void Lamps_light_up_for_whoever_passes_and_go_out_again()
    {
        World.Open("Dusk");
        SceneObject light = World.Find("Lamp 1")!.FindChild("Light")!;
        World.Run(seconds: 15f);
        Assert.False(light.ActiveSelf);
        World.Find("Hero")!.Transform.Position = new(2.6f, 0f, 5f);
        World.Input.Press(Key.W);
        World.Run(seconds: 0.5f);
        World.Input.Release(Key.W);
        Assert.True(light.ActiveSelf);
        World.Run(seconds: 15f);
        Assert.False(light.ActiveSelf);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }
}
