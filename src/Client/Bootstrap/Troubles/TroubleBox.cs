using System.Text;
using Engine;
using Korvane;

/// <summary>Tells the player what went wrong and what to do. Pauses the battle, unless others take part.</summary>
public class TroubleBox : Component
{
    /// <summary>A layer of its own, since the cameras of the other panels may have failed.</summary>
    internal const string Layer = "Trouble";

    private const string Template = "TroubleBox";
    private const string PlainTemplate = "PlainTroubleBox";
    private const string Letters = "Letters";

    /// <summary>The script that changes scenes. Missing if the game started in a stage.</summary>
    private const string Places = "package.loaded.Places";

    private const int MaxDetails = 3;

    /// <summary>Of each detail. Longer ones, such as a list of damaged files, would be too small to read.</summary>
    private const int MaxLetters = 200;

    /// <summary>The place to which <see cref="Leave"/> leads, as its button says; null for quitting the game.</summary>
    private string? wayBack;

    public Label title = null!;
    public Label text = null!;
    public Label detail = null!;
    public Label goOn = null!;
    public Label leave = null!;

    public SceneObject goOnButton = null!;
    public Grid buttons = null!;

    private static bool CanGoOn => GameManager.Instance is { CanGoOn: true };

    internal static TroubleBox Open(World world, IReadOnlyList<Trouble> troubles)
    {
        if (!world.Ui.DefaultFont.For('A').Tables.Has('A'))
            world.Ui.DefaultFont = new() { File = new(Letters, ReadOwn(Letters)) };
        SceneObject template =
            (world.Assets.Has<SceneObject>(Template) ? world.Assets.Find<SceneObject>(Template) : null)
            ?? Engine.Template.Read(world, Encoding.UTF8.GetString(ReadOwn(PlainTemplate)), PlainTemplate);
        SceneObject made = template.Copy();
        made.KeepAcrossScenes();
        made.SetLayerIncludeChildren(Layers.Find(Layer));
        TroubleBox box = made.GetComponent<TroubleBox>()!;
        box.Show(troubles);
        return box;
    }

    public void GoOn()
    {
        World.Preferences.Save();
        SceneObject.Destroy();
    }

    public void Leave()
    {
        SceneObject.Destroy();
        if (wayBack == null)
            ApplicationHelper.Quit();
        else
            Util.CallMethod(Places, "enter", wayBack);
    }

    protected override void OnEnabled()
    {
        GameManager.Instance?.enableEscapeKey = false;
        HoldTime();
    }

    protected override void OnDisabled()
    {
        GameManager.Instance?.enableEscapeKey = true;
        World.Clock.Hold(this, false);
    }

    protected override void OnFrame()
    {
        HoldTime();
        if (goOnButton.ActiveSelf != CanGoOn)
            ShowButtons();
        if (goOnButton.ActiveSelf && World.Input.IsPressed(Key.Escape))
            GoOn();
    }

    private void Show(IReadOnlyList<Trouble> troubles)
    {
        title.Text = TroubleTexts.Get("Title");
        // The texts of the others promise that what was earned is kept.
        bool hasLost = troubles.Any(static trouble => trouble.Kind == TroubleKind.Lost);
        text.Text = TroubleTexts.Get($"{(hasLost ? TroubleKind.Lost : troubles[0].Kind)}");
        detail.Text = string.Join('\n', troubles.Take(MaxDetails).Select(static trouble => Shorten(trouble.Detail)));
        goOn.Text = TroubleTexts.Get("GoOn");
        Guard.Run(this, static box => box.wayBack = FindWayBack()); // The script may be what is broken.
        leave.Text =
            wayBack != null
                ? World.Localization.Get($"LEAVE_TO_{wayBack.ToUpperInvariant()}")
                : TroubleTexts.Get("Quit");
        ShowButtons(); // At once, since the box is drawn before its first frame.
    }

    private static string? FindWayBack() => Util.CallMethod(Places, "wayBack") is [string place, ..] ? place : null;

    private void ShowButtons()
    {
        goOnButton.SetActive(CanGoOn);
        buttons.Reposition();
    }

    /// <summary>Called in each frame, since a fight with others may begin behind the box.</summary>
    private void HoldTime() => World.Clock.Hold(this, RoomStatic.CanWait());

    private static string Shorten(string detail) =>
        detail.Length > MaxLetters ? $"{detail.AsSpan(0, MaxLetters)} …" : detail;

    /// <summary>Reads a file that is embedded in the program, for when the packs can't be used.</summary>
    private static byte[] ReadOwn(string name)
    {
        using Stream file = typeof(TroubleBox).Assembly.GetManifestResourceStream(name)!;
        var content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }
}
