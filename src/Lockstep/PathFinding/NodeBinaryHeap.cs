using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>The base of items in a <see cref="NodeBinaryHeap{T}"/>.</summary>
public class Node(LFloat value = default)
{
    public LFloat value { get; internal set; } = value;

    /// <summary>The node's index in the heap.</summary>
    public int index { get; internal set; }

    public LFloat GetValue() => value;

    public override string ToString() => value.ToString();
}

/// <summary>A binary heap with the smallest value first, or with the greatest.</summary>
/// <remarks>
/// The order of equal nodes decides which path a figure takes, so it must be the same on every client. In a min-heap, a
/// rising node doesn't pass an equal one, a sinking node prefers the right one of equal children, and the node that
/// replaces a removed one never rises. In a max-heap, a rising node passes equal ones, and a sinking one prefers the
/// left.
/// </remarks>
public class NodeBinaryHeap<T>(int capacity, bool isMaxHeap)
    where T : Node
{
    // The values are stored here too, so that comparisons needn't read the node objects.
    private (LFloat Value, T Node)[] entries = new (LFloat, T)[Math.LMath.Max(capacity, 1)];

    public NodeBinaryHeap()
        : this(16, isMaxHeap: false) { }

    public int size { get; private set; }

    /// <summary>Adds a node with the value that it has, and returns it.</summary>
    public T Add(T node) => Add(node, node.value);

    public T Add(T node, LFloat value)
    {
        node.value = value;
        if (size == entries.Length)
            Array.Resize(ref entries, size * 2);
        Up((value, node), size++);
        return node;
    }

    public T Peek() => size > 0 ? entries[0].Node : throw new InvalidOperationException("The heap is empty.");

    public T Pop() => Remove(Peek());

    public T Remove(T node) => Remove(node.index);

    public T Remove(int index)
    {
        T node = entries[index].Node;
        (LFloat, T) last = entries[--size];
        entries[size] = default;
        if (index < size)
            Down(last, index);
        return node;
    }

    public void Clear()
    {
        Array.Clear(entries, 0, size);
        size = 0;
    }

    public void SetValue(T node, LFloat value)
    {
        bool rises = Precedes(value, node.value);
        node.value = value;
        if (rises)
            Up((value, node), node.index);
        else
            Down((value, node), node.index);
    }

    /// <summary>Depends on the values and their order.</summary>
    public override int GetHashCode() =>
        entries.Take(size).Aggregate(1, static (hash, entry) => hash * 31 + entry.Value.GetHashCode());

    public override string ToString() => $"[{string.Join(", ", entries.Take(size).Select(entry => entry.Node))}]";

    private bool Precedes(LFloat a, LFloat b) => isMaxHeap ? a >= b : a < b;

    private void Up((LFloat Value, T Node) entry, int place)
    {
        for (int parent; place > 0; place = parent)
        {
            parent = (place - 1) / 2;
            if (!Precedes(entry.Value, entries[parent].Value))
                break;
            Put(entries[parent], place);
        }
        Put(entry, place);
    }

    private void Down((LFloat Value, T Node) entry, int place)
    {
        for (int child; (child = 2 * place + 1) < size; place = child)
        {
            if (child + 1 < size)
                child += Precedes(entries[child].Value, entries[child + 1].Value) ? 0 : 1;
            if (entry.Value == entries[child].Value || Precedes(entry.Value, entries[child].Value))
                break;
            Put(entries[child], place);
        }
        Put(entry, place);
    }

    private void Put((LFloat Value, T Node) entry, int place)
    {
        entries[place] = entry;
        entry.Node.index = place;
    }
}
