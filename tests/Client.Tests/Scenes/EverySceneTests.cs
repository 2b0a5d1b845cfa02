using System.Text.RegularExpressions;
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// Every scene that can be opened by name must run without warnings and have its texts in all languages.
/// </summary>
public sealed partial class EverySceneTests : IDisposable
{
    /// <summary>Scenes that show names from the code, samples of letters, or the launcher's own texts.</summary>
    private static readonly string[] untranslated = ["Data", "Letters", "Scuffle", "Start", "StateMachine", "Widgets"];

    /// <summary>The names of languages, which aren't translated.</summary>
    private static readonly string[] languages = ["English", "中文"];

    private readonly List<string> complaints = [];

    private readonly bool isDebugBuild = Const.DebugBuild;

    public EverySceneTests()
    {
        Const.DebugBuild = true; // Names data that nothing reads.
        Log.Written += Note;
    }

    public void Dispose()
    {
        Const.DebugBuild = isDebugBuild;
        LockstepManager.Room = null;
        GameConfig.language = "zh-CN"; // The first scene sets it to the build's language.
        Log.Written -= Note;
    }

    private void Note(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            complaints.Add(entry.Text);
    }

    public static TheoryData<string> Names =>
        [
            .. Directory
                .GetFiles(Path.Combine(GamePaths.Usual.Content, "scene"), "*" + Pack.Extension)
                .SelectMany(path => Pack.Open(path).Files)
                .Where(file => file.Kind == Assets.SceneKind)
                .Select(file => file.Name)
                .Order(StringComparer.Ordinal),
        ];

    [GeneratedRegex(@"(?<!:)\b\p{Ll}{2}|\p{Lu}\p{Ll}|\p{Lo}")]
    private static partial Regex Word { get; }

    /// <summary>
    /// Whether a label's text is missing in the language tables. Labels with a font of their own show icons, and the
    /// one of a <see cref="PackDesk"/> names of files.
    /// </summary>
    private static bool IsUntranslated(Label label) =>
        label.Key != ""
            ? !label.World.Localization.Has(label.Key)
            : label.Font == null
                && Word.IsMatch(label.PlainText)
                && !languages.Contains(label.PlainText)
                && label.SceneObject.GetComponentInParent<PackDesk>()?.files != label;

    /// <summary>Whatever the scene's author sees in one place is there for the simulation, too.</summary>
    private static void AssertShown(KvTransform place)
    {
        place.Initialize(); // What is still inactive does it later.
        Vector3 shown = place.Transform.Position;
        float distance = Vector3.Distance(place.position.ToVector3(), shown);
        Assert.True(distance < 0.01f, $"{place.SceneObject.Path} is shown at {shown}, but is at {place.position}");
    }

    /// <summary>The demos are for developers, so nothing in the game may need them.</summary>
    [Fact]
    public void The_map_leads_to_scenes_that_open_without_the_demos()
    {
        List<string> isles = [];
        using (var world = new World { Paths = WorldTest.OwnPaths })
        {
            world.Open("WorldMap");
            SceneObject map = world.FindFirst<WorldMap>()!.SceneObject;
            foreach (Transform isle in map.FindDescendant("StageRoot")!.Transform)
                isles.Add(isle.SceneObject.Name);
        }
        Assert.NotEmpty(isles);
        foreach (string isle in isles)
        {
            using var world = new World { Paths = WorldTest.OwnPaths };
            ClientStart.Prepare(world, isle);
            ClientStart.OpenPacks(world);
            Assert.NotEmpty(world.LoadScene(isle).Roots);
        }
        Assert.Empty(complaints);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Opens_and_runs(string name)
    {
        using var world = new World { Paths = WorldTest.OwnPaths };
        Scene scene = world.Open(name);
        foreach (KvTransform place in world.FindAll<KvTransform>(includeInactive: true))
            AssertShown(place);
        world.Run(seconds: 0.5f);
        Assert.NotEmpty(scene.Roots);
        Assert.NotNull(world.FindFirst<Camera>());
        Assert.Empty(complaints);
        if (!untranslated.Contains(name))
            Assert.Empty(
                world
                    .FindAll<Label>(includeInactive: true)
                    .Where(IsUntranslated)
                    .Select(label => $"{label}: {label.Text}")
            );
    }
}
