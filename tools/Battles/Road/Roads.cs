using System.Diagnostics;
using Engine;

namespace Battles;

/// <summary>Many roads, several at a time.</summary>
public static class Roads
{
    /// <summary>What went wrong on all of them.</summary>
    public static List<string> Walk(int first, int count, Action<Road>? ended = null)
    {
        // The relays live on this thread, and its world brings them what arrives.
        using var world = new World();
        List<string> faults = [];
        List<Road> underWay = [];
        int next = first;
        while (next < first + count || underWay.Count > 0)
        {
            while (underWay.Count < Math.Max(1, Environment.ProcessorCount / 2) && next < first + count)
                underWay.Add(new(next++));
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
                Thread.Sleep(0);
        }
        return faults;
    }
}
