using Engine;

/// <summary>
/// The places of a spawner outside the simulation: each child of its root serves once until all have served. A root without
/// any is the place itself.
/// </summary>
internal sealed class ScenePoints
{
    private readonly Queue<Transform> available = [];

    public Transform Take(Transform root)
    {
        if (available.Count == 0)
        {
            foreach (Transform child in root)
                available.Enqueue(child);
        }
        return available.TryDequeue(out Transform? point) ? point : root;
    }
}
