/*
 * Fixes the behaviour of NodeBinaryHeap, including the order of equal values, which depends on how
 * nodes are moved. Add fills the shared heap in the given order and returns the nodes for later
 * changes; Empty pops until nothing is left and joins the names. xUnit creates a new instance for
 * each test, so every test starts with an empty heap.
 */
using Lockstep.Math;
using Lockstep.PathFinding;

public class NodeBinaryHeapTests
{
    private readonly NodeBinaryHeap<Named> heap = new();

    private class Named(string name) : Node
    {
        public override string ToString() => name;
    }

    private Named[] Add(params (string Name, int Value)[] nodes)
    {
        Named[] added = [.. nodes.Select(node => new Named(node.Name))];
        for (int i = 0; i < nodes.Length; i++)
            heap.Add(added[i], nodes[i].Value);
        return added;
    }

    private string Empty()
    {
        string order = "";
        while (heap.size > 0)
            order += heap.Pop();
        return order;
    }

    [Fact]
    public void Equal_nodes_come_in_an_order_that_all_clients_know()
    {
        Add(("a", 1), ("b", 1), ("c", 1), ("d", 1), ("e", 1));
        Assert.Equal("[a, b, c, d, e]", heap.ToString());
        // Popping a moves the last node, e, to the top, where equal values don't sink. Then d and
        // c follow in the same way.
        Assert.Equal("aedcb", Empty());
    }

    [Fact]
    public void What_fills_a_gap_never_rises()
    {
        Named[] nodes = Add(("a", 1), ("b", 10), ("c", 2), ("d", 11), ("e", 12), ("f", 3));
        // The last node, f, takes the place of d and is compared only with what lies below it.
        heap.Remove(nodes[3]);
        Assert.Equal("[a, b, c, f, e]", heap.ToString()); // Though f is smaller than b above it.
    }

    [Fact]
    public void Changed_nodes_find_their_places()
    {
        Named[] nodes = Add(("a", 1), ("b", 2), ("c", 3), ("d", 4));
        // d rises to the top; then a, now 9, sinks below b.
        heap.SetValue(nodes[3], 0);
        heap.SetValue(nodes[0], 9);
        Assert.Equal("dbca", Empty());
        Assert.Equal("The heap is empty.", Assert.Throws<InvalidOperationException>(() => heap.Peek()).Message);
    }

    [Fact]
    public void The_greatest_may_come_first()
    {
        // A capacity of 1 makes the heap grow while it is filled.
        var greatest = new NodeBinaryHeap<Named>(capacity: 1, isMaxHeap: true);
        foreach (int value in (int[])[3, 9, 1, 9, 4])
            greatest.Add(new("x"), value);
        Assert.Equal([9, 9, 4, 3, 1], Enumerable.Range(0, 5).Select(_ => greatest.Pop().value.ToInt()));
    }

    [Fact]
    public void It_holds_any_number()
    {
        var chance = new System.Random(1);
        // 100 draws from 50 values are certain to contain duplicates.
        int[] values = [.. Enumerable.Range(0, 100).Select(_ => chance.Next(50))];
        foreach (int value in values)
            heap.Add(new("x"), value);
        Assert.Equal(values.Order().Select(value => (LFloat)value), values.Select(_ => heap.Pop().value));
    }
}
