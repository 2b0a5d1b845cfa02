using Engine;

/// <summary>The first scene of the game without a window; the goal is 5,000 frames a second, 0.2 ms each.</summary>
public sealed class FirstSceneBenchmark : IBenchmark
{
    public void Run()
    {
        using var world = new World();
        ClientStart.Prepare(world);
        Demos.AddTo(world);
        world.Assets.AddPacks(world.Paths.Content);
        world.LoadScene("Arena");
        Measure.Report(
            "a frame of the scene Arena",
            5000,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                    world.Step();
            }
        );
    }
}
