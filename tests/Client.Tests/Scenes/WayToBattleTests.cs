/*
 * Builds small scenes from JSON and lets simulated time pass, to pin how the world map, the lobby,
 * the login film and character creation move cameras and place figures. A test adds its objects,
 * calls the component or LobbyHelper, or sends an event, then advances the world with World.Step
 * or Wait and compares positions, activity and log messages. Callbacks write into the list told,
 * whose contents show whether and in which order they ran. The map's camera is compared only after
 * a step or wait, while the figure's parent and the active places are compared straight after the
 * call.
 */
using Engine;

/// <summary>The scenes around the battle: how scripts control their cameras and figures.</summary>
public class WayToBattleTests : PanelTest
{
    private const string Bars = """
        { "name": "H", "components": { "Widget": {}, "ScrollBar": {} } }, { "name": "V", "components": { "Widget": {}, "ScrollBar": {} } }
        """;

    private readonly List<string> told = [];

    /// <summary>
    /// The JSON in stages becomes the children of Isles/StageRoot and may be empty. Moon has no
    /// StageRoot at all, so it serves as a map without stages. The camera hangs at (0, 6, -8) below
    /// Eye, 10 units away: panning moves Eye, zooming moves only the camera below it.
    /// </summary>
    private WorldMap AddMap(string stages, out SceneObject bars)
    {
        bars = AddPanel("Bars", Bars);
        return Add(
                "World",
                $$"""
                {
                  "components": { "WorldMap": { "mapRoot": "./Maps", "cameraRoot": "./Eye" } },
                  "children": [
                    { "name": "Maps", "children": [{ "name": "Isles", "children": [{ "name": "StageRoot", "children": [{{stages}}] }] }, { "name": "Moon" }] },
                    { "name": "Eye", "children": [{ "name": "Camera", "position": [0, 6, -8], "components": { "Camera": {} } }] }
                  ]
                }
                """
            )
            .GetComponent<WorldMap>()!;
    }

    /// <summary>
    /// Interpolated positions and angles carry float error, so they are cut to two decimals before
    /// an exact comparison.
    /// </summary>
    private static Vector3 Rounded(Vector3 place) =>
        new(MathF.Round(place.x, 2), MathF.Round(place.y, 2), MathF.Round(place.z, 2));

    [Fact]
    public void The_maps_camera_covers_its_stages_as_the_bars_say()
    {
        // Together the stages span x from 0 to 20 and z from 0 to 30. None of them stands at (0,
        // 0, 30), so the first position checked must come from the bounds and not from a stage.
        WorldMap map = AddMap(
            """{ "name": "A", "position": [0, 0, 10] }, { "name": "B", "position": [20, 0, 0] }, { "name": "C", "position": [10, 0, 30] }""",
            out SceneObject bars
        );
        map.InitMap("Isles", bars.FindChild("H"), bars.FindChild("V"));
        Assert.False(map.mapRoot!.Find("Moon")!.SceneObject.ActiveSelf);
        World.Step();
        // With both bars at 0 the camera stands at the smallest x and the largest z.
        Assert.Equal(new Vector3(0f, 0f, 30f), map.cameraRoot!.Position);
        // Half way along each bar gives x = 0 + 0.5 * 20 = 10 and z = 30 - 0.5 * 30 = 15: one axis
        // grows with its bar, the other shrinks.
        foreach (ScrollBar bar in bars.GetComponentsInChildren<ScrollBar>())
            bar.Value = 0.5f;
        World.Step();
        Assert.Equal(new Vector3(10f, 0f, 15f), map.cameraRoot.Position);

        Transform far = new SceneObject("Far").Transform;
        // x = 40 lies outside the stages, so the camera has to stop at their edge, x = 20, and the
        // call still returns true.
        far.Position = new(40f, 0f, 0f);
        Assert.True(map.SetCameraRootPos(far, () => told.Add("there")));
        Wait(0.4f);
        // After 0.4 seconds the camera has covered between 60 and 99 percent of the way from 10 to
        // 20, and the callback has to wait for the arrival.
        Assert.InRange(map.cameraRoot.Position.x, 16f, 19.9f);
        Assert.Empty(told);
        Wait(0.2f);
        Assert.Equal(new Vector3(20f, 0f, 0f), map.cameraRoot.Position);
        Assert.True(map.SetCameraRootPos(far, lerp: false, () => told.Add("still there")));
        Assert.Equal(["there"], told); // The callback never runs inside the call, even if nothing has to move.
        Wait(0.1f);
        Assert.Equal(["there", "still there"], told);
    }

    [Fact]
    public void Another_map_begins_at_its_own_corner()
    {
        WorldMap map = AddMap("""{ "name": "A", "position": [3, 0, 4] }""", out SceneObject bars);
        map.InitMap("Isles", bars.FindChild("H"), bars.FindChild("V"));
        World.Step();
        Assert.Equal(new Vector3(3f, 0f, 4f), map.cameraRoot!.Position);
        Assert.False(map.SetCameraRootPos(map.stages[0])); // With a single stage the camera has no range to move in.

        // Moon has no stages to span, so the camera goes back to the origin instead of staying at
        // (3, 0, 4).
        map.InitMap("Moon", bars.FindChild("H"), bars.FindChild("V"));
        World.Step();
        Assert.Equal(Vector3.Zero, map.cameraRoot.Position);
        // An unknown name is logged and changes nothing else: the map shown before, Moon, stays
        // active.
        map.InitMap("Sun", bars.FindChild("H"), bars.FindChild("V"));
        Assert.Equal("Cannot find world map with name: Sun", Assert.Single(Messages));
        Assert.True(map.mapRoot!.Find("Moon")!.SceneObject.ActiveSelf);
    }

    [Fact]
    public void The_maps_camera_comes_nearer_along_its_line()
    {
        WorldMap map = AddMap("", out _);
        Transform eye = map.cameraRoot!.Find("Camera")!;
        // The distance shrinks from 10 to 5 within one second while the direction stays. Half way
        // it is 7.5, three quarters of (0, 6, -8), hence (0, 4.5, -6); at the end it is 5, hence
        // (0, 3, -4).
        map.ZoomCameraTo(5f, 1f, () => told.Add("near"));
        Wait(0.5f);
        Assert.Equal(new Vector3(0f, 4.5f, -6f), Rounded(eye.LocalPosition));
        Assert.Empty(told);
        Wait(0.6f);
        Assert.Equal((new Vector3(0f, 3f, -4f), "near"), (Rounded(eye.LocalPosition), Assert.Single(told)));
        // Zooming back needs no distance, since the starting place is remembered. A duration of
        // zero and a missing callback are both allowed.
        map.ZoomCameraBack(0f, null);
        Wait(0.1f);
        Assert.Equal(new Vector3(0f, 6f, -8f), Rounded(eye.LocalPosition));
    }

    [Fact]
    public void The_lobby_shows_a_figure_at_one_of_its_places()
    {
        Lobby lobby = Add(
                "Lobby",
                """
                {
                  "components": { "Lobby": { "pointRoot": "./Points" } },
                  "children": [{ "name": "Points", "children": [
                    { "name": "Default", "children": [{ "name": "AvatarPos" }, { "name": "Eye", "components": { "Camera": {} } }] },
                    { "name": "Shop", "layer": "Player", "active": false, "children": [{ "name": "AvatarPos" }] },
                    { "name": "Cellar", "active": false }
                  ] }]
                }
                """
            )
            .GetComponent<Lobby>()!;
        // Lists the active places directly below pointRoot. GetAllChild does not go deeper, or the
        // active AvatarPos would appear beside Default.
        string Shown() =>
            string.Join(
                ' ',
                from point in Tarvex.LuaHelper.GetAllChild(lobby.pointRoot!)
                where point.SceneObject.ActiveSelf
                select point.SceneObject.Name
            );
        Assert.Equal(("Default", "Eye"), (Shown(), LobbyHelper.GetCameraRoot()!.Name));

        SceneObject hero = Add("Hero", """{ "scale": 1.2, "children": [{ "name": "Head" }] }""");
        // Shop starts inactive and on the layer Player. Showing the figure there has to activate
        // Shop alone, pass its layer down to the figure's children and keep the figure's own scale
        // of 1.2.
        LobbyHelper.ShowAvatar(hero, "Shop");
        Assert.Equal(("Shop", "AvatarPos"), (Shown(), hero.Transform.Parent!.SceneObject.Name));
        Assert.Equal((1.2f, GameLayer.ID.Player), (hero.Transform.LocalScale.x, hero.FindChild("Head")!.Layer));
        Assert.Empty(Logged);

        // An unknown place falls back to Default. Cellar exists but has no AvatarPos, so the
        // figure is put directly under the lobby. Each case logs one message.
        LobbyHelper.ShowAvatar(hero, "Moon");
        Assert.Equal("Default", Shown());
        LobbyHelper.ShowAvatar(hero, "Cellar");
        Assert.Same(lobby.Transform, hero.Transform.Parent);
        Assert.Equal(
            ["Cannot find lobby point with name: Moon", "No 'AvatarPos' is found under point: Cellar"],
            Messages
        );
        // Without a lobby the call does nothing and logs nothing, so the count stays at the two
        // messages from before.
        lobby.SceneObject.DestroyNow();
        LobbyHelper.ShowAvatar(hero, "Moon");
        Assert.Equal(2, Logged.Count);
    }

    [Fact]
    public void The_lobbys_camera_turns_as_the_player_drags()
    {
        SceneObject view = AddPanel(
            "Lobby",
            """
            { "name": "Bar", "components": { "Widget": {}, "ScrollBar": { "value": 0.5 } } },
            { "name": "Drag", "components": { "Panel": {}, "ScrollView": {} }, "children": [{ "name": "Area", "components": { "Widget": { "width": 600, "height": 600 }, "TouchArea": {} } }] }
            """
        );
        // The bar and the scroll view are assigned before the first step. That step must leave the
        // rotation of the scene as it is, although the bar already stands at 0.5.
        var turn = Add("Eye", """{ "rotation": [10, 20, 0] }""").AddComponent<LobbyCameraController>();
        turn.lobbyUIScrollBar = view.FindChild("Bar")!.GetComponent<ScrollBar>();
        turn.lobbyUIScrollView = view.FindChild("Drag")!.GetComponent<ScrollView>();
        World.Step();
        Assert.Equal(new Vector3(10f, 20f, 0f), Rounded(turn.Transform.EulerAngles));
        Press(0f, 100f);
        World.Input.MovePointer(1, new(640f, 500f));
        World.Step();
        // The drag changes only the yaw, from 20 to 175; the pitch of 10 stays.
        Assert.Equal(new Vector3(10f, 175f, 0f), Rounded(turn.Transform.EulerAngles));
    }

    [Fact]
    public void The_login_waits_for_the_scripts_and_tells_each_moment_of_its_film()
    {
        // One event lies inside the clip and one exactly at its end, so the count of two further
        // down also proves that the last moment is not lost.
        var clip = new AnimationClip("Film", 0.5f);
        foreach (float time in new[] { 0.1f, 0.5f })
            clip.AddEvent("OnAnimationEvent", $"{time}", time);
        Animator animator = new SceneObject("Film").AddComponent<Animator>();
        animator.Controller = new() { States = [new() { Name = "Film", Clip = clip }] };
        animator.SceneObject.AddComponent<AnimationEventListener>();
        var home = new SceneObject("Login");
        // The object is inactive while Login is added, so that animator is already set when it is
        // switched on.
        home.SetActive(false);
        home.AddComponent<Login>().animator = animator;
        home.SetActive(true);
        Wait(0.3f);
        // Being active is not enough to start the film: no state plays until PlayLoginAnimation is
        // called.
        Assert.Null(animator.CurrentState);

        LobbyHelper.PlayLoginAnimation(() => told.Add("event"));
        Wait(1f);
        Assert.Equal(2, told.Count);
        // With no login left, the callback runs inside the call, so a script waiting for the film
        // is not stuck.
        home.DestroyNow();
        LobbyHelper.PlayLoginAnimation(() => told.Add("at once"));
        Assert.Equal("at once", told[^1]);
    }

    [Fact]
    public void The_camera_goes_to_whoever_is_looked_at()
    {
        CharacterCreation creation = Add(
                "Creation",
                """
                {
                  "components": { "CharacterCreation": { "cameraRoot": "./Eye" } },
                  "children": [{ "name": "Eye" }, { "name": "Looks", "active": false, "children": [{ "name": "Mage", "position": [4, 0, 0], "rotation": [0, 90, 0] }] }]
                }
                """
            )
            .GetComponent<CharacterCreation>()!;
        Transform eye = creation.cameraRoot!;
        void LookAt(string name) => Messenger.Broadcast(MessengerEvents.ON_CHARACTER_CREATION_LOOK_POS, name);

        // A name without a place leaves the camera where it is. Mage is found although its parent
        // Looks is inactive.
        LookAt("Nobody");
        Wait(0.1f);
        Assert.Equal(Vector3.Zero, eye.Position);
        LookAt("Mage");
        // A move takes one second, so after half of it the camera is half way in both position and
        // angle: 2 of 4 units, 45 of 90 degrees.
        Wait(0.5f);
        Assert.Equal(new Vector3(2f, 0f, 0f), Rounded(eye.Position));
        Assert.Equal(45f, eye.EulerAngles.y, 0.1f);
        LookAt("Mage"); // Starts again from the current position, and takes another second.
        // The new move runs from 2 to 4, so half a second brings the camera to 3. Had the first
        // move simply gone on, it would be at 4 by now.
        Wait(0.5f);
        Assert.Equal(new Vector3(3f, 0f, 0f), Rounded(eye.Position));
        Wait(0.6f);
        Assert.Equal(new Vector3(4f, 0f, 0f), Rounded(eye.Position));
    }
}
