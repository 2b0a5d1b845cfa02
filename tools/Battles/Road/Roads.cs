using System.Diagnostics;
using Engine;

namespace Battles;

/// <summary>Runs many <see cref="Road"/>s, several at a time.</summary>
public static class Roads
{
    /// <summary>In milliseconds. Messages to the relays may be delayed by this.</summary>
    private const int LongestPause = 1;

    private static int MaxAtOnce => Math.Max(1, Environment.ProcessorCount * 3 / 4);

    /// <summary>Runs the tests and returns the faults of all of them.</summary>
    public static List<string> Walk(int first, int count, Action<Road>? ended = null)
    {
        // The relays run on this thread; the world's posted work contains their incoming messages.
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
