namespace Lockstep.Collision2D;

/// <summary>
/// Colliders in an order that is the same on every client: a new one gets the slot that was freed last, or one at the
/// end.
/// </summary>
internal sealed class ColliderSlots
{
    private readonly List<ColliderProxy?> slots = [];
    private readonly Stack<int> free = [];

    public int Count => slots.Count;

    /// <summary>The collider in a slot; null if the slot is free.</summary>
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
