namespace Engine;

/// <summary>
/// The components that override one of the per-frame calls, sorted by order number, then by creation. Components
/// started during a pass are called from the next one on; disabled ones are skipped at once.
/// </summary>
internal sealed class FrameList(FramePhases phase, Action<Component> call)
{
    private static readonly Comparison<Entry> ByOrder = (a, b) =>
        a.Order != b.Order
            ? a.Order.CompareTo(b.Order)
            : a.Component.CreationNumber.CompareTo(b.Component.CreationNumber);

    private readonly record struct Entry(Component Component, int Order);

    // Cached, so that a pass doesn't allocate a delegate.
    private readonly Predicate<Entry> leaves = entry => Leaves(entry, phase);
    private readonly List<Entry> entries = [];
    private readonly List<Entry> joining = [];
    private int next;

    public void Add(Component component, int order)
    {
        if ((component.Listed & phase) != 0)
            return;
        component.Listed |= phase;
        joining.Add(new(component, order));
    }

    public void BeginPass()
    {
        next = 0;
        entries.RemoveAll(leaves);
        if (joining.Count == 0)
            return;
        entries.AddRange(joining);
        joining.Clear();
        entries.Sort(ByOrder); // Creation numbers are unique, so no two entries are equal.
    }

    /// <summary>Continues the pass up to, but not including, an order number.</summary>
    public void RunBefore(int order)
    {
        while (next < entries.Count && entries[next].Order < order)
        {
            Component component = entries[next++].Component;
            if (component.IsRunning && component.WasStarted && !component.IsDestroyed)
                Guard.Run(component, call);
        }
    }

    public void Run()
    {
        BeginPass();
        RunBefore(int.MaxValue);
    }

    private static bool Leaves(Entry entry, FramePhases phase)
    {
        if (entry.Component.IsRunning)
            return false;
        entry.Component.Listed &= ~phase;
        return true;
    }
}
