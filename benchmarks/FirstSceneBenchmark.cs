using Engine;

/// <summary>A frame of the game's first scene without a window. Goal: 0.2 ms, or 5,000 frames per second.</summary>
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
