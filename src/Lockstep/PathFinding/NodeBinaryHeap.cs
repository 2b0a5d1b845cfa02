using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>Something with a value in a <see cref="NodeBinaryHeap{T}"/>.</summary>
public class Node
{
    public LFloat value { get; internal set; }

    /// <summary>The place in the heap.</summary>
    public int index { get; internal set; }

    public override string ToString() => value.ToString();
}

/// <summary>Nodes of which the one with the smallest value comes first.</summary>
/// <remarks>
/// Which of several equal nodes comes first decides which way a figure goes, on every client. So a rising node doesn't
/// pass an equal one, a sinking node goes right between equal ones, and what takes the place of a removed node never rises.
/// </remarks>
public class NodeBinaryHeap<T>
    where T : Node
{
    // With the values beside them, the nodes themselves needn't be read to be compared.
    private (LFloat Value, T Node)[] entries = new (LFloat, T)[16];

    public int size { get; private set; }

    public void Add(T node, LFloat value)
    {
        node.value = value;
        if (size == entries.Length)
            Array.Resize(ref entries, size * 2);
        Up((value, node), size++);
    }

    public T Peek() => size > 0 ? entries[0].Node : throw new InvalidOperationException("The heap is empty.");

    public T Pop()
    {
        T first = Peek();
        Remove(first);
        return first;
    }

    public void Remove(T node)
    {
        (LFloat, T) last = entries[--size];
        entries[size] = default;
        if (node.index < size)
            Down(last, node.index);
    }

    public void Clear()
    {
        Array.Clear(entries, 0, size);
        size = 0;
    }

    public void SetValue(T node, LFloat value)
    {
        bool rises = value < node.value;
        node.value = value;
        if (rises)
            Up((value, node), node.index);
        else
            Down((value, node), node.index);
    }

    public override string ToString() => $"[{string.Join(", ", entries.Take(size).Select(entry => entry.Node))}]";

    private void Up((LFloat Value, T Node) entry, int place)
    {
        for (int parent; place > 0; place = parent)
        {
            parent = (place - 1) / 2;
            if (entry.Value >= entries[parent].Value)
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
                child += entries[child].Value >= entries[child + 1].Value ? 1 : 0;
            if (entry.Value <= entries[child].Value)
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
