using Engine;
using Lockstep;

/// <summary>Whatever scene a person can open by name runs without a complaint.</summary>
public sealed class EverySceneTests : IDisposable
{
    private readonly List<string> complaints = [];

    public EverySceneTests() => Log.Written += Note;

    public void Dispose()
    {
        LockstepManager.Room = null;
        GameConfig.language = "zh-CN"; // The first scene takes the build's.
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

    [Theory]
    [MemberData(nameof(Names))]
    public void Opens_and_runs(string name)
    {
        using var world = new World();
        Scene scene = world.Open(name);
        world.Run(seconds: 0.5f);
        Assert.NotEmpty(scene.Roots);
        Assert.NotNull(world.FindFirst<Camera>());
        Assert.Empty(complaints);
    }
}
