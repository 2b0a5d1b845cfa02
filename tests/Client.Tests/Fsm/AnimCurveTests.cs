/*
 * Checks how far a figure moves along a recorded curve between two moments, given in seconds or as
 * parts of the whole. Curve writes the JSON of a curve whose points differ only in z, and
 * MakeCurves copies a figure that reads it. The last test changes the curves of figures that share
 * one text and makes sure that the others keep theirs.
 */
using Engine;
using Lockstep.Math;

public class AnimCurveTests : FsmTest
{
    /// <summary>
    /// Coordinates are written in ten-thousandths: a z of 3 becomes 30000 and is read back as 3.
    /// </summary>
    private static string Curve(string id, params int[] way) =>
        $$"""{"curveItems":[{"id":"{{id}}","points":[{{string.Join(',', way.Select(z => $$"""{"x":0,"y":0,"z":{{z}}0000}"""))}}]}]}""";

    private AnimCurveManager MakeCurves(TextAsset text)
    {
        SceneObject figure = AddTemplate(
            "Figure",
            $$"""{ "components": { "AnimCurveManager": { "curveItemsJsonData": "{{text.Name}}" } } }"""
        );
        return figure.Copy().GetComponent<AnimCurveManager>()!;
    }

    /// <summary>
    /// At 30 frames a second 0.1 s is frame 3 and 0.2 s is frame 6, which makes a way of 3. Times
    /// beyond the end stop at the last point: 10 - 6 = 4. From 0 to 0.01 s both ends fall on frame
    /// 0, which is a move of zero, whereas an empty span or a start before 0 is no move.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0.2f, 3)]
    [InlineData(0.2f, 1f, 4)]
    [InlineData(0.2f, 9f, 4)]
    [InlineData(0f, 0.01f, 0)]
    [InlineData(0f, 0f, null)]
    [InlineData(-0.05f, 0.2f, null)]
    public void A_curve_is_gone_by_frames(float from, float to, int? way)
    {
        AnimCurveManager curves = MakeCurves(
            World.Assets.AddText("way", Curve("dash", 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10))
        );
        bool moves = curves.GetDeltaMoveByFrame("dash", from, to, 30, out LVector3 moved);
        Assert.Equal(way != null, moves);
        Assert.Equal(new LVector3(0, 0, way ?? 0), moved);
        Assert.False(curves.GetDeltaMoveByFrame("unknown", 0, 1, 30, out _));
        Assert.False(curves.GetDeltaMoveByFrame("unknown", 1, 2, 30, out _));
        // Two requests for the missing curve leave a single entry in the log.
        Assert.EndsWith("has no curve [unknown] in way", Assert.Single(Logged).Text);
    }

    /// <summary>
    /// Five points lie a quarter apart, so 0.25 to 1 goes from 20 to 50, a way of 30. A start
    /// before 0 counts from zero and not from the first point, so up to 0.5 the way is 30 as well.
    /// An empty span is a move of zero here, but an end beyond 1 or before the start is refused.
    /// </summary>
    [Theory]
    [InlineData(-0.1f, 0.5f, 30)]
    [InlineData(0.25f, 1f, 30)]
    [InlineData(0.5f, 0.5f, 0)]
    [InlineData(0.5f, 1.0001f, null)]
    [InlineData(0.5f, 0.4f, null)]
    public void A_curve_is_gone_by_parts_of_the_whole(float from, float to, int? way)
    {
        AnimCurveManager curves = MakeCurves(World.Assets.AddText("way", Curve("dash", 10, 20, 30, 40, 50)));
        Assert.Equal(way != null, curves.GetDeltaMoveByNormalizedTime("dash", from, to, out LVector3 moved));
        Assert.Equal(new LVector3(0, 0, way ?? 0), moved);
    }

    [Fact]
    public void New_curves_of_one_figure_leave_the_others_theirs()
    {
        TextAsset shared = World.Assets.AddText("way", Curve("dash", 0, 1));
        AnimCurveManager[] figures = [MakeCurves(shared), MakeCurves(shared), MakeCurves(shared)];
        figures[0].MergeCurveData(World.Assets.AddText("more", Curve("jump", 0, 2)));
        figures[1].ResetCurveData(World.Assets.AddText("other", Curve("dash", 0, 3)));
        figures[2].MergeCurveData(World.Assets.AddText("broken", "{"));
        // Merging adds "jump" beside "dash", resetting replaces what was there, and a broken text
        // changes nothing. A curve that is missing gives 0.
        Assert.Equal(["1 2", "3 0", "1 0"], figures.Select(figure => $"{Way(figure, "dash")} {Way(figure, "jump")}"));

        static LFloat Way(AnimCurveManager curves, string id)
        {
            // At one frame a second this goes from the first point to the second, so the result is
            // their difference.
            curves.GetDeltaMoveByFrame(id, 0, 1, 1, out LVector3 way);
            return way.z;
        }
    }
}
