/*
 * Checks how touches reach objects in the scene and the area that drags the camera. MakeBox and
 * OpenArea build the targets, Touch plays a whole gesture, and the listeners write into the list
 * of clicks. The camera is handed to the shared GameMainCamera, through which Eye reads it back,
 * so it is set before each test and cleared after it.
 */
using Engine;

/// <summary>Objects in the scene that react to touches. The camera looks ahead at a box of the size 2.</summary>
public class TouchTests : WorldTest
{
    /// <summary>
    /// The middle of the screen, where the camera looks straight at the box. The other place is 540
    /// pixels to the left and misses it.
    /// </summary>
    private static readonly Vector2 onBox = new(640f, 360f);
    private static readonly Vector2 besideBox = new(100f, 360f);

    private readonly List<string> clicks = [];

    private static Transform Eye => GameMainCamera.Instance.camera!.Transform;

    public TouchTests()
    {
        ClientStart.Prepare(World);
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new(0f, 0f, -10f);
        GameMainCamera.Instance.SetGameMainCamera(camera);
    }

    public override void Dispose()
    {
        // The camera is taken back while its world still exists.
        GameMainCamera.Instance.SetGameMainCamera(null);
        base.Dispose();
    }

    /// <summary>
    /// The argument is the inside of a JSON object, such as a component's name with its settings,
    /// and is put in next to the collider. The child is the effect that a chosen creature shows.
    /// </summary>
    private SceneObject MakeBox(string components)
    {
        SceneObject box = Template.Read(
            World,
            $$"""{ "components": { "BoxCollider": { "size": [2, 2, 2] }, {{components}} }, "children": [{ "name": "SelectEffect" }] }""",
            "Box"
        );
        return box.Copy();
    }

    private void Touch(Vector2 from, Vector2 to)
    {
        World.Input.PressPointer(1, from);
        // A frame between the steps lets the press, the move and the release be seen one after the
        // other instead of at once.
        World.Step();
        World.Input.MovePointer(1, to);
        World.Step();
        World.Input.ReleasePointer(1);
        World.Run(0.1f);
    }

    [Fact]
    public void A_tap_begins_and_ends_on_the_object()
    {
        MakeBox("\"UIClickableCollider\": {}").GetComponent<UIClickableCollider>()!.onClick = () => clicks.Add("box");
        World.Step();
        // Only a gesture that both starts and ends on the box counts, so these two, each with one
        // end beside it, give no click.
        Touch(onBox, besideBox);
        Touch(besideBox, onBox);
        Assert.Empty(clicks);
        Touch(onBox, onBox);
        Assert.Equal(["box"], clicks);
    }

    [Fact]
    public void A_creature_answers_to_its_own_number_only()
    {
        SceneObject box = MakeBox("\"ClickableCreature\": {}");
        var creature = box.GetComponent<ClickableCreature>()!;
        creature.Init(treeID: 1, creatureID: 7, "");
        creature.Listen<int>(MessengerEvents.ON_CREATURE_CLICKED, id => clicks.Add($"{id}"));
        SceneObject effect = box.FindChild("SelectEffect")!;
        // The number comes as text. 8 belongs to another creature and is passed over in silence,
        // while a text that is no number leaves the one log entry.
        Messenger.Broadcast(MessengerEvents.ON_CLICK_CREATURE_LEVELUP_UI, "8");
        Messenger.Broadcast(MessengerEvents.ON_CLICK_CREATURE_LEVELUP_UI, "the red one");
        Assert.Contains("the red one", Assert.Single(Logged).Text);
        Assert.False(effect.ActiveSelf);
        World.Step();
        Touch(onBox, onBox);
        // The creature's own touch turns the effect on and sends 7 to the listener. The cancel
        // with the same number turns it off again.
        Assert.True(effect.ActiveSelf);
        Messenger.Broadcast(MessengerEvents.ON_CANCEL_CREATURE_CLICKED, "7");
        Assert.False(effect.ActiveSelf);
        Assert.Equal(["7"], clicks);
    }

    /// <summary>Adds and enables the touch area that drags the camera.</summary>
    private void OpenArea()
    {
        // The area starts to work with the message below, so the copy has to exist before it is
        // sent.
        Template
            .Read(
                World,
                """{ "components": { "BoxCollider": { "size": [99, 99, 1] }, "UIFingerControl": {} } }""",
                "Area"
            )
            .Copy();
        Messenger.Broadcast(MessengerEvents.ON_ENABLE_FINGERCONTROL, true);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_drag_takes_the_ground_along_once(bool byMouse)
    {
        // Decides whether the mouse stands in for a finger. Both are moved below, but only one of
        // them is pressed, so the drag must count once.
        World.Input.MouseIsPointer = byMouse;
        OpenArea();
        World.Input.MoveMouse(besideBox);
        if (byMouse)
            World.Input.Press(Key.Mouse0);
        else
            World.Input.PressPointer(1, besideBox);
        World.Step();
        World.Input.MoveMouse(besideBox + new Vector2(50f, 100f));
        World.Input.MovePointer(1, besideBox + new Vector2(50f, 100f));
        World.Run(0.1f);
        // The camera goes against the drag, one unit for 50 pixels: 50 to the right gives x = -1,
        // and 100 up takes z from -10 to -12. The frames that follow without a move add nothing.
        Assert.True(Eye.Position == new Vector3(-1f, 0f, -12f), $"{Eye.Position}");
    }

    [Fact]
    public void Two_fingers_that_part_bring_the_camera_nearer()
    {
        World.Input.MouseIsPointer = false;
        OpenArea();
        World.Input.PressPointer(1, new(500f, 300f));
        World.Input.PressPointer(2, new(700f, 300f));
        World.Step();
        World.Input.MovePointer(2, new(800f, 300f));
        World.Run(0.1f);
        // The fingers part from 200 to 300 pixels, and these 100 pixels bring the camera one unit
        // forward, from -10 to -9.
        Assert.True(Eye.Position == new Vector3(0f, 0f, -9f), $"{Eye.Position}");
    }

    [Fact]
    public void Several_clicks_in_a_frame_send_the_player_once()
    {
        const string Components = """
            { "components": { "Button": {}, "UIMoveToNpc": { "npcName": "Smith", "enableUIName": "Shop" } } }
            """;
        SceneObject way = Template.Read(World, Components, "Go").Copy();
        way.GetComponent<UIMoveToNpc>()!.Listen<string, string>("OnMoveToNpc", (panel, npc) => clicks.Add(panel + npc));
        // Both clicks come before the next frame, and together they lead to one message.
        way.SendMessage("OnClick");
        way.SendMessage("OnClick");
        World.Run(0.1f);
        Assert.Equal(["ShopSmith"], clicks);
    }
}
