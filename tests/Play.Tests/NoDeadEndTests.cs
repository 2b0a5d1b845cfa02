using Engine;
using KvPackSystem;

/// <summary>Presses every button between the first window and the battle.</summary>
public sealed class NoDeadEndTests : StageTest
{
    private static readonly string[] places =
    [
        "Login",
        "CharacterCreation",
        "Lobby",
        "WorldMap",
        "Inn",
        "Study",
        "Wardrobe",
    ];

    /// <summary>Views whose buttons have been pressed already, since some can be opened from many places.</summary>
    private readonly HashSet<string> known = [];

    public NoDeadEndTests()
        : base(ClientStart.FirstScene)
    {
        // Players whose name is stored can skip the film.
        GameSettings.Store.SetText(GameSettings.MakeKey("Player"), "Ada");
        WaitUntil(() => World.Scenes.Any(static scene => scene.Name == "Login"));
        // The inn's reminder, which comes ten seconds later, would change what some other button has opened.
        World.FindFirst<GameNotificationsManager>()!.TimeProvider = new StoppedClock();
    }

    private sealed class StoppedClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch;
    }

    public override void Dispose()
    {
        base.Dispose();
        GameConfig.language = "zh-CN";
        ProtoManager.InitOrignalProtos([], [], []);
    }

    private string Place => World.Scenes.Last().Name;

    /// <summary>
    /// The buttons and toggles that can be touched, without those of the inn's notifications, which can appear at any
    /// time.
    /// </summary>
    private Control[] Buttons =>
        [
            .. World
                .FindAll<Control>()
                .Where(control =>
                    control is Button or Toggle
                    && control.Transform.Root.SceneObject.Name != "NoteCard(Clone)"
                    && World.Ui.FindTouched(PixelOf(control), out _) == control.SceneObject
                ),
        ];

    /// <summary>
    /// The buttons that must be back after the back key, without the islands' names, which depend on the camera.
    /// </summary>
    private string View =>
        string.Join(
            '\n',
            Buttons
                .Where(static button => button.SceneObject.GetComponentInParent<UIFollowTarget>() == null)
                .Select(static button => button.SceneObject.Path)
        );

    /// <summary>All that the panels show, what the figures do, and where the player is.</summary>
    private string Look =>
        string.Join(
            '\n',
            World
                .FindAll<Widget>()
                .Where(static widget => widget.SceneObject.ActiveInHierarchy)
                .Select(static widget => widget.SceneObject.Path + (widget as Label)?.Text)
                .Concat(World.FindAll<Animator>().Select(static figure => figure.CurrentState?.Name))
                .Concat(World.FindAll<PositionTween>().Select(static page => $"{page.Value}"))
                .Append($"{Place} {World.IsQuitting}")
        );

    [Fact]
    public void Every_button_does_something_and_the_back_key_leads_out_again()
    {
        foreach (string place in places)
            PressAll(place, []);
    }

    /// <param name="way">The buttons that lead to a view of the place, by their numbers.</param>
    private void PressAll(string place, int[] way)
    {
        Open(place, way);
        if (!known.Add(View))
            return;
        int count = Buttons.Length;
        for (int number = 0; number < count; number++)
        {
            Open(place, way);
            if (number >= Buttons.Length)
                break; // A reward that was taken has lost its button.
            (string view, string look) = (View, Look);
            if (Buttons[number] is Toggle { Value: true, Group: not 0 })
                continue; // Chosen already.
            string path = Buttons[number].SceneObject.Path;
            Press(number);
            Assert.True(Changes(look), $"{path} does nothing");
            Settle();
            bool hasBackKey = Korvane.GameManager.Instance!.enableEscapeKey; // A film for coins has none.
            if (Place != place || known.Contains(View) || !hasBackKey)
                continue;
            string opened = View;
            World.Tap(Key.Escape);
            Settle();
            Assert.True(view == View, $"{path} opens\n{opened}\nand the back key leads to\n{View}\nnot to\n{view}");
            PressAll(place, [.. way, number]);
        }
    }

    private void Open(string place, int[] way)
    {
        LuaManager.Instance!.DoString($"require('Places').enter('{place}')", "test.lua");
        Scene before = World.Scenes.Last();
        WaitUntil(() => World.Scenes.Last() is var now && now != before && now.Name == place);
        World.Run(seconds: 2f);
        foreach (int number in way)
        {
            Press(number);
            Settle();
        }
    }

    private void Press(int number)
    {
        World.Click(PixelOf(Buttons[number]));
    }

    /// <summary>Waits for a change for up to 10 s, since some buttons load assets on another thread.</summary>
    private bool Changes(string look)
    {
        for (long end = Environment.TickCount64 + 10_000; Look == look && Environment.TickCount64 < end; )
        {
            World.Step();
            Thread.Sleep(1);
        }
        return Look != look;
    }

    /// <summary>Waits until the requested panel or place has been loaded.</summary>
    private void Settle()
    {
        World.Run(seconds: 1.8f);
        WaitUntil(() => World.FindFirst<ResourceLoader>()!.Records.All(static record => record.loadCompleted));
        World.Run(seconds: 0.4f);
    }

    private Vector2 PixelOf(Control control)
    {
        Vector3 place = control.Transform.TransformPoint(control.GetComponent<TouchArea>()!.Center);
        Vector3 pixel = World.Ui.FindUiCamera(control.SceneObject.Layer)!.Camera!.WorldToScreen(place);
        return new(pixel.x, pixel.y);
    }
}
