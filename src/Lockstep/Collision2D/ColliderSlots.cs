namespace Lockstep.Collision2D;

/// <summary>
/// The colliders in an order that every client repeats: a new one takes the place that became free last, or stands at the
/// end.
/// </summary>
internal sealed class ColliderSlots
{
    private readonly List<ColliderProxy?> slots = [];
    private readonly Stack<int> free = [];

    public int Count => slots.Count;

    /// <summary>Null where somebody has left.</summary>
    public ColliderProxy? this[int slot] => slots[slot];

    public void Add(ColliderProxy collider)
    {
        if (free.TryPop(out int slot))
        {
            slots[slot] = collider;
            collider.Slot = slot;
            return;
        }
        collider.Slot = slots.Count;
        slots.Add(collider);
    }

    public void Remove(ColliderProxy collider)
    {
        slots[collider.Slot] = null;
        free.Push(collider.Slot);
    }
}
