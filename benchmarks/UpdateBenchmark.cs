/*
 * Runs a whole update against a local WebServer and prints frames per batch, seconds and growth of
 * memory. Run lays out two folders: an installed program of version 1.0.0 without content, and a
 * server with version 1.0.1 and the files. Update then starts the client in a world of its own and
 * drives it with StepUntil, frame by frame, through start, configuration, download and completion;
 * each stage waits for the state that the one before leads to.
 */
using System.Diagnostics;
using Engine;
using KvPackSystem;
using Updates;

/// <summary>
/// An update of 2,000 files with 200 MB over the loopback address. Goals: at most three frames per batch of ten files,
/// apart from the disk's time, and no more memory at the end than soon after the start.
/// </summary>
public sealed class UpdateBenchmark : IBenchmark
{
    private static readonly int files = Measure.IsTrial ? 100 : 2000;
    private const int Length = 100 << 10;
    private const int Batch = 10;
    private static readonly TimeSpan frame = TimeSpan.FromSeconds(1.0 / 60);

    public void Run()
    {
        string home = Directory.CreateTempSubdirectory("update").FullName;
        try
        {
            Directory.CreateDirectory(Path.Combine(home, "program/android"));
            new BuildDescription(Path.Combine(home, "program")).Write("1.0", "1.0.0", DateTimeOffset.UnixEpoch);
            string server = Path.Combine(home, "server");
            Directory.CreateDirectory(Path.Combine(server, "android"));
            var content = new byte[Length];
            for (int i = 0; i < files; i++)
            {
                // The file's number is the seed, so the files differ from each other but are the
                // same in every run.
                new Random(i).NextBytes(content);
                File.WriteAllBytes(Path.Combine(server, $"android/{i}.bytes"), content);
            }
            new BuildDescription(server).Write("1.0", "1.0.1", DateTimeOffset.UtcNow);
            Update(home, server);
        }
        finally
        {
            // By now Update has disposed of its world and server, even if it threw.
            Directory.Delete(home, recursive: true);
        }
    }

    private static void Update(string home, string source)
    {
        using var server = new WebServer(source);
        server.Configuration =
            $$"""{ "code": 200, "enableUpdate": true, "extraInfo": "", "fileServerUrl": "{{server.FilesUrl}}" }""";
        using var world = new World { Paths = new(Path.Combine(home, "program"), Path.Combine(home, "personal")) };
        ClientStart.Prepare(world);
        AppFacade.Instance.AddManager<ResourceUpdater>();
        LauncherManager launcher = AppFacade.Instance.AddManager<LauncherManager>();
        AppData.DoInit($"requestChannelAPIUrl: true\nchannelAPIUrls: [{server.ConfigurationUrl}]");
        Task start = ResourceUpdater.Instance.InitAsync();
        StepUntil(() => start.IsCompleted);
        // Not awaited; the next line watches its progress in updateState while the world is
        // stepped.
        _ = launcher.FetchServerConfigAsync();
        StepUntil(() => launcher.updateState == UpdateState.Downloading);

        long begin = Stopwatch.GetTimestamp();
        // Memory is compared from the 201st of 2,000 files on, so that what the start itself takes
        // up doesn't count as growth.
        int frames = StepUntil(() => ResourceUpdater.completedAssetCount > files / Batch);
        long memory = Environment.WorkingSet;
        frames += StepUntil(() => ResourceUpdater.completedAssetCount == files);
        // 600 frames for 2,000 files give 600 * 10 / 2000 = 3.00; the cast keeps the fraction.
        Console.WriteLine(
            $"  {(float)frames * Batch / files:F2} frames for a batch, {Stopwatch.GetElapsedTime(begin).TotalSeconds:F1} s, "
                + $"{(Environment.WorkingSet - memory) / (1 << 20):+0;-0} MB since a tenth had arrived"
        );
        begin = Stopwatch.GetTimestamp();
        StepUntil(() => launcher.updateState == UpdateState.Completed);
        Console.WriteLine($"  checked and in place after another {Stopwatch.GetElapsedTime(begin).TotalSeconds:F1} s");

        int StepUntil(Func<bool> condition)
        {
            int count = 0;
            // The condition is checked before each step, so one that already holds costs 0 frames.
            for (; !condition(); count++)
            {
                long now = Stopwatch.GetTimestamp();
                world.Step((float)frame.TotalSeconds);
                // Sleeps for the rest of 1/60 s: about 12.7 ms after a step of 4 ms, not at all
                // after one of 20 ms.
                if (frame - Stopwatch.GetElapsedTime(now) is var rest && rest > TimeSpan.Zero)
                    Thread.Sleep(rest);
            }
            return count;
        }
    }
}
