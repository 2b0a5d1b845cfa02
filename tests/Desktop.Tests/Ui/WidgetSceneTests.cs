using Engine;
using Color = Engine.Color;

public class WidgetSceneTests : WindowTest
{
    /// <summary>The colour at a place of the design's 1280 x 720, counted from the middle.</summary>
    private static Color At(Picture picture, float x, float y, int reach = 1) =>
        picture.At(0.5f + x / 1280f, 0.5f + y / 720f, reach);

    [WindowFact]
    public void The_widgets_of_the_gallery_show_where_they_belong()
    {
        ClientStart.Prepare(World);
        World.LoadScene("Widgets");
        Picture picture = Draw();

        Color gold = At(picture, -580f, 173f);
        Assert.True(gold.r > 0.85f && gold.b < 0.5f, $"gold button {gold}");
        Color blue = At(picture, -395f, 173f);
        Assert.True(blue.b > 0.8f && blue.r < 0.6f, $"blue button {blue}");
        Color board = At(picture, -480f, -38f);
        Assert.True(board.r > 0.9f && board.b > 0.75f, $"board {board}");

        // The health bar is filled up to its value.
        Color full = At(picture, -100f, -212f);
        Color empty = At(picture, 140f, -212f);
        Assert.True(full.g > empty.g + 0.3f, $"full {full}, empty {empty}");

        // Letters darken the board, but only where they are.
        Assert.True(Darkest(picture, 80f) < Darkest(picture, 216f) - 0.2f);

        // Rows go on below the list's clip region, but nothing of them shows there.
        Color below = At(picture, 422f, -325f);
        Color same = At(picture, 0f, -325f);
        Assert.True(MathF.Abs(below.r - same.r) + MathF.Abs(below.b - same.b) < 0.05f, $"below {below}, same {same}");
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }

    /// <summary>Along a line through the board in the middle.</summary>
    private static float Darkest(Picture picture, float y)
    {
        float darkest = 1f;
        for (float x = -180f; x < 100f; x += 4f)
        {
            Color color = At(picture, x, y, reach: 0);
            darkest = MathF.Min(darkest, (color.r + color.g + color.b) / 3f);
        }
        return darkest;
    }
}
