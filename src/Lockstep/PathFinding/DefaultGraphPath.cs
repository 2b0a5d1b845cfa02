/*
 * Wraps a given list without copying it, so a search that clears it, adds the path from its end
 * and reverses it changes the caller's list.
 */
namespace Lockstep.PathFinding;

/// <summary>A path that keeps its elements in a list.</summary>
public class DefaultGraphPath<T>(List<T> nodes) : GraphPath<T>
{
    public readonly List<T> nodes = nodes;

    public DefaultGraphPath(int capacity = 0)
        : this(new List<T>(capacity)) { }

    public int GetCount() => nodes.Count;

    public T Get(int index) => nodes[index];

    public void Add(T node) => nodes.Add(node);

    public void Clear() => nodes.Clear();

    public void reverse() => nodes.Reverse();
}
