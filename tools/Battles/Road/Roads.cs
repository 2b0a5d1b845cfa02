using System.Diagnostics;
using Engine;

namespace Battles;

/// <summary>Many roads, several at a time.</summary>
public static class Roads
{
    /// <summary>In milliseconds. Messages to the relays may have to wait so long.</summary>
    private const int LongestPause = 1;

    private static int MaxAtOnce => Math.Max(1, Environment.ProcessorCount * 3 / 4);

    /// <summary>What went wrong on all of them.</summary>
    public static List<string> Walk(int first, int count, Action<Road>? ended = null)
    {
        // The relays live on this thread, and its world brings them what arrives.
        using var world = new World();
        using var ticks = new AutoResetEvent(false);
        List<string> faults = [];
        List<Road> underWay = [];
        int next = first;
        try
        {
            while (next < first + count || underWay.Count > 0)
            {
                while (underWay.Count < MaxAtOnce && next < first + count)
                    underWay.Add(new(next++, ticks));
                world.Step(0f);
                bool isBusy = false;
                foreach (Road road in underWay)
                    isBusy |= road.Update();
                foreach (Road road in underWay.FindAll(static road => road.IsOver))
                {
                    faults.AddRange(road.Faults);
                    ended?.Invoke(road);
                    road.Dispose();
                    underWay.Remove(road);
                }
                if (!isBusy)
                    ticks.WaitOne(LongestPause);
            }
        }
        finally
        {
            underWay.ForEach(static road => road.Dispose());
        }
        return faults;
    }
}
