/*
 * Opens the scenes found in the packs beside the tests, one per test case, and runs each for 30
 * steps. Names reads the scene names from the pack files, and Opens_and_runs prepares a fresh
 * world for the name it is given. Any log entry above or below Info is kept as a complaint and
 * fails the test.
 */
using Engine;
using Lockstep;

/// <summary>Whatever scene a person can open by name runs without a complaint.</summary>
public sealed class EveryScene : IDisposable
{
    private static readonly string Packs = Path.Combine(AppContext.BaseDirectory, "packs");
    private readonly List<string> complaints = [];

    public EveryScene() => Log.Written += Note;

    public void Dispose()
    {
        LockstepManager.Room = null;
        Log.Written -= Note;
    }

    private void Note(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            complaints.Add(entry.Text);
    }

    /// <summary>
    /// Sorted by ordinal value, so the order of the cases depends neither on the order of the files
    /// nor on the culture.
    /// </summary>
    public static TheoryData<string> Names =>
        [
            .. Directory
                .GetFiles(Path.Combine(Packs, "scene"))
                .SelectMany(path => Pack.Open(path).Files)
                .Where(file => file.Kind == Assets.SceneKind)
                .Select(file => file.Name)
                .Order(StringComparer.Ordinal),
        ];

    [Theory]
    [MemberData(nameof(Names))]
    public void Opens_and_runs(string name)
    {
        // The tables are static and would still hold the rows of the scene tested before.
        foreach (DataTable table in DataTable.All)
            table.Clear();
        using var world = new World();
        ClientStart.Prepare(world);
        world.Assets.AddPacks(Packs);
        Scene scene = world.LoadScene(name);
        for (int i = 0; i < 30; i++)
            world.Step();
        Assert.NotEmpty(scene.Roots);
        Assert.NotNull(world.FindFirst<Camera>());
        Assert.Empty(complaints);
    }
}
