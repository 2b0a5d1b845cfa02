using System.Diagnostics;
using System.Runtime.CompilerServices;
using Engine;
using Lockstep;

namespace Battles;

/// <summary>Lets bots play for hours, and checks that there are no leaks or errors.</summary>
internal static class LongRun
{
    private const int MinutesBetweenLines = 5;

    // After this time every pool has enough copies, and every method is compiled.
    private const int MinutesToSettle = 10;

    /// <summary>
    /// The least number of counts, one per minute, in each third of the time. Fewer may differ by chance.
    /// </summary>
    private const int LeastCounts = 5;
    private const int ShortestRun = MinutesToSettle + 3 * LeastCounts;
    private const float FrameSeconds = 0.05f;
    private const int FramesPerMinute = 1200;

    // Attack boxes, for one, wait outside the pools for their next use: as many as were ever needed at once.
    private const double AllowedGrowth = 1.1;
    private const int AllowedMore = 3;

    /// <summary>Runs the test; false after a leak or an error.</summary>
    public static bool Watch(string scene, int minutes)
    {
        if (minutes < ShortestRun)
            Console.WriteLine($"What grows shows after {ShortestRun} minutes at the earliest");
        int errors = 0;
        Log.Written += entry =>
        {
            if (entry.Level is LogLevel.Info or LogLevel.Warning)
                return;
            errors++;
            Console.WriteLine(entry.Text);
        };
        using var world = new World();
        ClientStart.Prepare(world, scene);
        Demos.AddTo(world);
        ClientStart.OpenPacks(world);
        world.LoadScene(scene);
        world.Step(FrameSeconds);
        world.FindFirst<MeleeStage>()?.LetRobotsPlay(); // Other scenes run by themselves.
        long start = Stopwatch.GetTimestamp();
        var gone = new Departed();
        List<Inventory> settled = [];
        for (int minute = 1; minute <= minutes; minute++)
        {
            for (int frame = 0; frame < FramesPerMinute; frame++)
                world.Step(FrameSeconds);
            gone.Watch(world);
            var now = new Inventory(world, gone);
            if (minute > MinutesToSettle)
                settled.Add(now);
            if (minute % MinutesBetweenLines != 0 && minute != minutes)
                continue;
            Console.WriteLine(
                $"{minute, 4} min, step {LockstepManager.Instance?.frameID}: {now}, after {Stopwatch.GetElapsedTime(start):mm\\:ss}"
            );
        }
        string[] piles = [.. Inventory.FindPiles(settled)];
        foreach (string pile in piles)
            Console.WriteLine($"Grown: {pile}");
        return errors == 0 && piles.Length == 0;
    }

    /// <summary>Remembers all components, to find those still referenced after their destruction.</summary>
    private sealed class Departed
    {
        private readonly List<WeakReference<Component>> seen = [];
        private readonly ConditionalWeakTable<Component, object?> known = [];

        public void Watch(World world)
        {
            foreach (Component component in world.FindAll<Component>(includeInactive: true))
            {
                if (known.TryAdd(component, null))
                    seen.Add(new(component));
            }
        }

        /// <summary>Destroyed components still in memory, by type. Collect garbage before.</summary>
        public IEnumerable<KeyValuePair<string, int>> CountHeld()
        {
            seen.RemoveAll(static item => !item.TryGetTarget(out _));
            return seen.Select(static item => item.TryGetTarget(out Component? component) ? component : null)
                .Where(static component => component is { IsDestroyed: true })
                .CountBy(static component => component!.GetType().Name);
        }
    }

    /// <summary>
    /// What there is at a moment. Copies that rest in a pool don't count: there are as many as were ever needed at once, and
    /// hours may pass until a fight needs more of them than any before.
    /// </summary>
    private sealed class Inventory
    {
        private readonly Dictionary<string, double> counts;

        public Inventory(World world, Departed gone)
        {
            counts = world
                .FindAll<Component>(includeInactive: true)
                .Where(static component => !component.SceneObject.IsResting)
                .CountBy(static component => component.GetType().Name)
                .ToDictionary(static pair => pair.Key, static pair => (double)pair.Value);
            counts["sounds"] = world.Audio.PlayingCount;
            counts["MB"] = GC.GetTotalMemory(forceFullCollection: true) / 1e6;
            foreach ((string type, int count) in gone.CountHeld())
                counts[$"{type}, destroyed but held"] = count;
        }

        /// <summary>
        /// What keeps growing: there is more of it in each third of the time, and in the last one always more than ever in the
        /// first. Between those two lies enough time for a slow growth to show.
        /// </summary>
        public static IEnumerable<string> FindPiles(List<Inventory> moments)
        {
            int third = moments.Count / 3;
            if (third < LeastCounts)
                yield break;
            foreach (string name in moments[^1].counts.Keys)
            {
                double[] counts = [.. moments.Select(moment => moment.counts.GetValueOrDefault(name))];
                (double[] first, double[] middle, double[] last) = (
                    counts[..third],
                    counts[third..^third],
                    counts[^third..]
                );
                bool isGrowing = first.Average() < middle.Average() && middle.Average() < last.Average();
                if (isGrowing && last.Min() > first.Max() * AllowedGrowth + AllowedMore)
                    yield return $"{name} from {first.Max():0} to {last.Min():0}";
            }
        }

        public override string ToString() =>
            $"{counts["MB"]:0.0} MB, {counts["Transform"]} objects, {counts["sounds"]} sounds";
    }
}
