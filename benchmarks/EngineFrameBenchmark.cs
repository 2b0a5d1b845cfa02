using Engine;

/// <summary>
/// The engine's own time per frame, with 2,000 objects of 5 components, one in ten of which has per-frame work.
/// </summary>
public class EngineFrameBenchmark : IBenchmark
{
    private class Idle : Component;

    private class Busy : Component
    {
        private int count;

        protected override void OnFrame() => count++;
    }

    public void Run()
    {
        using var world = new World();
        for (int i = 0; i < 2000; i++)
        {
            var item = new SceneObject("item");
            for (int part = 0; part < 5; part++)
            {
                if (i % 2 == 0 && part == 0)
                    item.AddComponent<Busy>();
                else
                    item.AddComponent<Idle>();
            }
        }
        Measure.Report(
            "a frame of 2,000 objects, 10,000 components, 1,000 busy",
            2000,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                    world.Step();
            }
        );
    }
}
