/*
 * Checks how far the edges of a frame are moved inward on a 2340 x 1080 screen, in a World whose
 * native calls go to Phone. A test sets answer or adds rows with AddTable, builds a panel with
 * AddFrame, and compares the four edges that OffsetsOf joins into one string. A usable answer of
 * the device goes first, and the table is the fallback.
 */
using Engine;
using KvPackSystem;

/// <summary>Panels keep inside the safe area of a device's screen. Their frame is anchored to all edges.</summary>
public class ScreenFitTests : WorldTest
{
    /// <summary>
    /// Static because Phone is created in the call to the base constructor, before there is an
    /// instance. It is read at call time, so a test may set it later.
    /// </summary>
    private static string answer = "";

    public ScreenFitTests()
        : base(new World { Native = new Phone() })
    {
        answer = "";
        ClientStart.Prepare(World);
        AppData.DoInit("channelID: Test");
        World.Screen.Resize(2340, 1080);
        World.Screen.Dpi = 480f;
        World.Device.Model = "Fonea 7 Pro";
    }

    public override void Dispose()
    {
        AppData.DoInit("");
        base.Dispose();
    }

    private sealed class Phone : INativeCalls
    {
        public string? Call(string className, string methodName, params string[] arguments) =>
            (className, methodName) == ("com.korvane.deviceAdapter.DeviceAdapter", "getScreenSafeArea")
                ? answer
                : throw new MissingMethodException(methodName);
    }

    /// <summary>
    /// The text is added before the loader, since tests build frames right after this call without
    /// a step between.
    /// </summary>
    private void AddTable(string rows)
    {
        World.Assets.AddText(
            "uiFrameFit",
            $"id,matchRegex,leftOffset,rightOffset,topOffset,bottomOffset,minAspectRatio,fitMode\n{rows}"
        );
        new SceneObject("Config").AddComponent<ConfigLoader>();
    }

    private Widget AddFrame(string clipping = "None")
    {
        // Only the left edge is tied to Side, so its clipping can affect the left offset alone.
        SceneObject panel = Template
            .Read(
                World,
                $$"""
                {
                  "layer": "UI", "components": { "UiRoot": {}, "Panel": {}, "UIAutoFit": {} },
                  "children": [
                    { "name": "Side", "components": { "Panel": { "clipping": "{{clipping}}" } } },
                    { "name": "Frame", "components": { "Widget": { "anchors": { "target": "..", "left": { "target": "../Side" } } } } }
                  ]
                }
                """,
                "GUI"
            )
            .Copy();
        return panel.FindChild("Frame")!.GetComponent<Widget>()!;
    }

    /// <summary>How far each edge was moved, to the right and up.</summary>
    private static string OffsetsOf(Widget frame)
    {
        // Unmoved right and top edges are at 1, so 1 is taken off. Adding 0f turns a negative
        // zero, which would print as "-0", into 0.
        Anchors ties = frame.Anchors;
        float[] offsets = [ties.Left.Relative, ties.Right.Relative - 1f, ties.Top.Relative - 1f, ties.Bottom.Relative];
        return string.Join(' ', offsets.Select(static offset => MathF.Round(offset, 6) + 0f));
    }

    /// <summary>
    /// 80 / 2340 = 0.034188 is applied to both sides, while top and bottom stay apart: 108 / 1080 =
    /// 0.1 and 54 / 1080 = 0.05.
    /// </summary>
    [Theory]
    [InlineData("""{ "left": 80, "right": 0, "top": 0, "bottom": 0 }""", "0.034188 -0.034188 0 0")]
    [InlineData("""{ "left": 0, "right": 0, "top": 108, "bottom": 54 }""", "0 0 -0.1 0.05")]
    [InlineData("", "0.01 -0.01 0 0")]
    [InlineData("[1]", "0.01 -0.01 0 0")]
    public void The_device_knows_best(string told, string expected)
    {
        AddTable("1,,0.01,-0.01,0,0,0,0");
        answer = told;
        Assert.Equal(expected, OffsetsOf(AddFrame()));
        Assert.Equal(expected, OffsetsOf(AddFrame()));
        Assert.Single(Messages, static text => text.StartsWith("Plugin getScreenSafeArea"));
    }

    private IEnumerable<string> Messages => Logged.Select(static entry => entry.Text);

    /// <summary>
    /// A broken or unmatched pattern passes on to the next row, but one that runs too long ends the
    /// search. The last field picks the unit: 0 for fractions, 2 for pixels, as in 117 / 2340 =
    /// 0.05. The aspect ratio is 2.17, so a minimum of 2.2 rules the row out.
    /// </summary>
    [Theory]
    [InlineData("1,(,9,9,9,9,0,0\n2,^Nokea,9,9,9,9,0,0\n3,Fonea \\d,0.1,0,0,0,0,0", "0.1 0 0 0")]
    [InlineData("1,,0,0,20,0,0,1", "0 0 0.025641 0")] // 20 units of 3 pixels.
    [InlineData("1,,117,0,0,0,2,2", "0.05 0 0 0")]
    [InlineData("1,,117,0,0,0,2.2,2", "0 0 0 0")]
    [InlineData("1,^7,9,9,9,9,0,0", "0 0 0 0")]
    [InlineData("1,^((((.*)*)*)*)*\\d\\d,9,9,9,9,0,0\n2,,9,9,9,9,0,0", "0 0 0 0")] // Would take minutes.
    public void Else_the_table_counts(string rows, string expected)
    {
        AddTable(rows);
        Assert.Equal(expected, OffsetsOf(AddFrame()));
    }

    [Fact]
    public void Panels_that_are_there_first_wait_for_the_table()
    {
        Widget[] frames = [AddFrame(), AddFrame(clipping: "SoftClip")];
        World.Step();
        AddTable("1,,0.1,-0.1,0,0,0,0");
        World.Step();
        World.Step();
        // The second frame keeps its left edge because the Side it is tied to clips.
        Assert.Equal(["0.1 -0.1 0 0", "0 -0.1 0 0"], frames.Select(OffsetsOf));
    }

    /// <summary>
    /// 720 * 2340 / 1080 = 1560.
    /// </summary>
    [Theory]
    [InlineData("Portrait", 1560, ScreenOrientation.AnyPortrait)]
    [InlineData("Landscape", 1280, ScreenOrientation.AnyLandscape)]
    public void A_wide_screen_gives_more_room_unless_the_build_is_for_landscape(
        string orientation,
        int width,
        ScreenOrientation expected
    )
    {
        AppData.DoInit($"orientation: {orientation}");
        UiRoot root = AddFrame().SceneObject.GetComponentInParent<UiRoot>()!;
        Assert.Equal((width, 720), (root.ManualWidth, root.ManualHeight));
        Assert.Equal(expected, World.Screen.Orientation);
    }
}
