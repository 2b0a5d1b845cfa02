using Engine;
using Lockstep.Collision;

/// <summary>The places of a command, one after another: each serves once until all have served.</summary>
/// <param name="owner">What is said to have no place, for the log.</param>
public sealed class SpawnPoints(string owner)
{
    private readonly List<KvTransform> availablePoints = [];

    /// <summary>A child of the root, or the root itself if it has none; null where nobody has marked a place.</summary>
    /// <param name="atRandom">Any free place instead of the first; draws from the simulation's chance.</param>
    public KvTransform? Take(Transform root, bool atRandom = false)
    {
        if (root.ChildCount == 0)
            return Check(root, $"{owner} spawner root point has not KvTransform component");
        availablePoints.RemoveAll(static point => !point.IsAlive());
        if (availablePoints.Count == 0)
            Refill(root);
        if (availablePoints.Count == 0)
            return null;
        int index = atRandom ? UtilEx.RandomRangeInt(0, availablePoints.Count - 1) : 0;
        KvTransform taken = availablePoints[index];
        availablePoints.RemoveAt(index);
        return taken;
    }

    private void Refill(Transform root)
    {
        foreach (Transform child in root)
        {
            if (Check(child, $"{owner} spawner point has not KvTransform component") is { } point)
                availablePoints.Add(point);
        }
    }

    private static KvTransform? Check(Transform place, string complaint)
    {
        KvTransform? point = place.GetComponent<KvTransform>();
        if (point == null)
            Log.Error(complaint);
        return point;
    }
}
