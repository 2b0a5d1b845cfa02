/*
 * Times frames of the scene Arena including their drawing, in a hidden window, and then prints the
 * times of the passes; without a usable display it prints the problem and measures nothing.
 */
using Desktop;
using Engine;

/// <summary>The first scene, drawn at 1280x720. Needs a screen: run it under xvfb-run.</summary>
public sealed class FirstPictureBenchmark : IBenchmark
{
    public void Run()
    {
        if (Display.FindProblem() is { } problem)
        {
            Console.WriteLine("  left out: " + problem);
            return;
        }
        using var world = new World();
        ClientStart.Prepare(world);
        Demos.AddTo(world);
        world.Assets.AddPacks(world.Paths.Content);
        world.LoadScene("Arena");
        using var window = new GameWindow(world, 1280, 720, isHidden: true);
        // Report keeps the fastest round, so sixty short rounds of 5 frames give it many chances
        // to catch an undisturbed one.
        Measure.Report(
            "a frame of the scene Arena with its picture",
            5,
            count =>
            {
                for (int i = 0; i < count; i++)
                    window.Step(1f / 60f);
            },
            rounds: 60
        );
        PassTimes.Report(window);
    }
}
