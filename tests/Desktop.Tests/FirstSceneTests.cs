/*
 * Draws the arena with and without the player and compares the two pictures, so the figure is
 * found by the difference it makes.
 */
using Engine;

public class FirstSceneTests : WindowTest
{
    [WindowFact]
    public void The_arena_shows_the_player_in_the_middle_of_green_ground()
    {
        ClientStart.Prepare(World);
        Demos.AddTo(World);
        // Removed before the scene is loaded, so that this camera takes no part in the picture.
        Camera.SceneObject.DestroyNow();
        World.LoadScene("Arena");
        Picture with = Draw();
        World.Find("Knight")!.SetActive(false);
        Picture without = Draw();

        Assert.True(Difference(with, without, 0.5f, 0.5f) > 0.1f, "no player in the middle");
        Assert.True(Difference(with, without, 0.9f, 0.2f) < 0.05f, "the ground changed with the player");
        Color ground = with.At(0.85f, 0.42f);
        Assert.True(ground.g > ground.r && ground.g > ground.b + 0.2f, $"ground {ground}");
        Assert.DoesNotContain(Logged, entry => entry.Level == LogLevel.Error);
    }

    /// <summary>
    /// Adds up the differences of three channels: equal colours give 0, black against white gives
    /// 3.
    /// </summary>
    private static float Difference(Picture a, Picture b, float x, float y)
    {
        (Color one, Color other) = (a.At(x, y, reach: 8), b.At(x, y, reach: 8));
        return MathF.Abs(one.r - other.r) + MathF.Abs(one.g - other.g) + MathF.Abs(one.b - other.b);
    }
}
