using Engine;
using Lockstep.Collision;

/// <summary>The places of a command, one after another: each serves once until all have served.</summary>
/// <param name="point">What the log calls a place.</param>
/// <param name="rootPoint">What it calls the root, where that is the only place.</param>
public sealed class SpawnPoints(string point, string rootPoint)
{
    private readonly List<KvTransform> availablePoints = [];

    /// <summary>A child of the root, or the root itself if it has none; null where nobody has marked a place.</summary>
    /// <param name="atRandom">Any free place instead of the first; draws from the simulation's chance.</param>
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

    /// <summary>Begins anew, for another command.</summary>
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
