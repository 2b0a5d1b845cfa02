using Desktop;
using Engine;

/// <summary>
/// The frame time with each quality setting at 1280x720: in battles, and at a pool that has reflections at the highest
/// quality. Needs a screen: run it under xvfb-run.
/// </summary>
public sealed class QualityBenchmark : IBenchmark
{
    private static readonly string[] Qualities = ["low", "medium", "high"];

    public void Run()
    {
        if (Display.FindProblem() is { } problem)
        {
            Console.WriteLine("  left out: " + problem);
            return;
        }
        foreach (string scene in new[] { "Glade", "Crowd", "Shrine" })
            Run(scene);
    }

    private static void Run(string scene)
    {
        using var world = new World();
        ClientStart.Prepare(world);
        Demos.AddTo(world);
        ClientStart.OpenPacks(world);
        world.Assets.Find<SceneObject>("Managers")!.Copy(); // The managers apply the quality settings.
        world.LoadScene(scene);
        using var window = new GameWindow(world, 1280, 720, isHidden: true);
        for (int quality = 0; quality < Qualities.Length; quality++)
        {
            GameSettings.SetQuality(quality);
            Measure.Report(
                $"a frame of the scene {scene} with {Qualities[quality]} quality",
                5,
                count =>
                {
                    for (int i = 0; i < count; i++)
                        window.Step(1f / 60f);
                },
                rounds: 40
            );
            PassTimes.Report(window);
        }
    }
}
