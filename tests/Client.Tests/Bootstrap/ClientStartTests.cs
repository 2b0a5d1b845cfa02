/*
 * Checks that what ClientStart.Prepare sets up still works after the active scene is unloaded: the
 * transition manager exists and a timer still rings.
 */
using Engine;

public class ClientStartTests : WorldTest
{
    [Fact]
    public void What_the_game_needs_at_all_times_outlasts_its_scenes()
    {
        ClientStart.Prepare(World);
        World.Unload(World.ActiveScene);
        Assert.NotNull(AnimationTransitionManager.Instance);

        bool rang = false;
        TimeInfoManager.StartLTimer(1000, 0, () => rang = true);
        World.Step(0.05f);
        Assert.False(rang);
        World.Step(0.1f);
        Assert.True(rang);
    }
}
