using Engine;
using Lockstep.Collision;

/// <summary>The spawn points of a command. Each one is used once before any is used again.</summary>
/// <param name="point">What the log calls a place.</param>
/// <param name="rootPoint">What the log calls the root, if that is the only spawn point.</param>
public sealed class SpawnPoints(string point, string rootPoint)
{
    private readonly List<KvTransform> availablePoints = [];

    /// <summary>A child of the root, or the root if it has none; null without a <see cref="KvTransform"/>.</summary>
    /// <param name="atRandom">Takes a random free place instead of the first, from the simulation's numbers.</param>
    public KvTransform? Take(Transform root, bool atRandom = false)
    {
        if (root.ChildCount == 0)
            return Check(root, rootPoint);
        availablePoints.RemoveAll(static place => !place.IsAlive());
        if (availablePoints.Count == 0)
            Refill(root);
        if (availablePoints.Count == 0)
            return null;
        int index = atRandom ? SimulationRandom.RangeInclusive(0, availablePoints.Count - 1) : 0;
        KvTransform taken = availablePoints[index];
        availablePoints.RemoveAt(index);
        return taken;
    }

    /// <summary>Frees all spawn points, for another command.</summary>
    public void Reset() => availablePoints.Clear();

    private void Refill(Transform root)
    {
        foreach (Transform child in root)
        {
            if (Check(child, point) is { } place)
                availablePoints.Add(place);
        }
    }

    private static KvTransform? Check(Transform place, string name)
    {
        var exact = place.GetComponent<KvTransform>();
        if (exact == null)
            Log.Warning($"{name} has not KvTransform component");
        return exact;
    }
}
