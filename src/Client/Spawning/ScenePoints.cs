using Engine;

/// <summary>
/// The spawn points of a spawner outside the simulation: the root's children in turn, or the root itself if it has
/// none.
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
