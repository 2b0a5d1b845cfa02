/*
 * Drives a joystick with pointer presses, moves and releases, and checks which callbacks it raises
 * and where its base and thumb end up. The constructor builds a camera and a stick from templates
 * and lets the three callbacks write into one shared list. Play and LetGo feed the input and turn
 * that list into text for the asserts. Play empties the list after reading it, so a following
 * LetGo tells only what came later.
 */
using Engine;

/// <summary>Touches on a stick in the middle of the screen, whose radius is an eighth of the screen's height.</summary>
public class FingerTests : WorldTest
{
    private const float Radius = 0.25f;

    private readonly UIJoystick stick;
    private readonly List<string> heard = [];

    public FingerTests()
    {
        ClientStart.Prepare(World);
        SceneObject camera = Template.Read(
            World,
            """{ "layer": "UI", "position": [0, 0, -10], "components": { "Camera": { "isOrthographic": true, "orthographicSize": 1 }, "UiCamera": {} } }""",
            "Eye"
        );
        camera.Copy();
        stick = Template
            .Read(
                World,
                """
                { "layer": "UI", "components": { "UiRoot": {}, "Panel": {} }, "children": [
                    { "name": "Stick", "components": { "Widget": { "width": 700, "height": 700 }, "TouchArea": {},
                        "UIJoystick": { "joystick": "./Base", "thumb": "./Base/Thumb", "fixedCenter": "./Home", "joystickRadius": 0.25 } },
                      "children": [{ "name": "Home" }, { "name": "Base", "children": [{ "name": "Thumb" }] }] }
                ] }
                """,
                "GUI"
            )
            .Copy()
            .GetComponentInChildren<UIJoystick>()!;
        stick.onMoveStart = () => heard.Add("start");
        stick.onMove = axis => heard.Add($"{axis.x:0.0} {axis.y:0.0}");
        stick.onMoveEnd = _ => heard.Add("end");
        // The frame has to run before the first touch, or the stick would be pressed before its
        // panel is ready.
        World.Step(); // The panel finds its parts.
    }

    private Vector3 Base => stick.joystick!.Position;

    /// <summary>
    /// Turns an offset from the screen's middle, counted in stick radii, into pixels. The camera
    /// shows one unit on 360 pixels, so a radius of 0.25 is 90 pixels and At(0.5, 0) is (685, 360).
    /// </summary>
    private static Vector2 At(float x, float y) => new(640f + x * Radius * 360f, 360f + y * Radius * 360f);

    private string Play(params ReadOnlySpan<Vector2> way)
    {
        World.Input.PressPointer(1, way[0]);
        World.Run(0.1f);
        foreach (Vector2 place in way[1..])
        {
            World.Input.MovePointer(1, place);
            World.Run(0.1f);
        }
        // A held finger can report the same axis in several frames, and Distinct keeps one of each
        // in the order of their first appearance.
        string told = string.Join(", ", heard.Distinct());
        heard.Clear();
        return told;
    }

    private string LetGo()
    {
        World.Input.ReleasePointer(1);
        World.Run(0.1f);
        return string.Join(", ", heard);
    }

    [Fact]
    public void A_fixed_stick_leans_to_where_the_finger_comes_down()
    {
        // The second place is three radii up, and the axis is cut to length 1.
        Assert.Equal("start, 0.5 0.0, 0.0 1.0", Play(At(0.5f, 0f), At(0f, 3f)));
        Assert.Equal("end", LetGo());
        Assert.Equal(Vector3.Zero, stick.thumb!.LocalPosition);
    }

    [Fact]
    public void A_tap_shorter_than_a_step_counts()
    {
        World.Input.PressPointer(1, At(0.5f, 0f));
        World.Step();
        World.Input.ReleasePointer(1);
        World.Step();
        Assert.Equal(["start", "0.5 0.0", "end"], heard);
    }

    [Theory]
    [InlineData(UIJoystick.Mode.Pinned, false)]
    [InlineData(UIJoystick.Mode.Follow, true)]
    public void Other_sticks_come_to_the_finger(UIJoystick.Mode mode, bool follows)
    {
        stick.SetMode(mode);
        // Here the base jumps under the finger, so the press alone has no lean and raises nothing.
        Assert.Equal("", Play(At(1f, 0f)));
        Assert.Equal(Radius, Base.x, 3);
        Assert.Equal("start, 1.0 0.0", Play(At(1f, 0f), At(3f, 0f)));
        World.Run(1f);
        // The finger is at three radii. A following base trails it by one radius and stops at two,
        // while a pinned one stays where the press put it.
        Assert.Equal(follows ? 2f * Radius : Radius, Base.x, 3);
        LetGo();
        Assert.Equal(0f, Base.x, 3);
    }
}
