using System.Collections;
using Lockstep;

/// <summary>A list of simulated objects of a room, in the order in which they were added.</summary>
public sealed class RoomMembers<T> : IReadOnlyList<T>
{
    private readonly List<T> members = [];

    public int Count => members.Count;

    public T this[int index] => members[index];

    public void Add(T member)
    {
        SimulatedState.Touch("A member");
        members.Add(member);
    }

    public void Remove(T member)
    {
        SimulatedState.Touch("A member");
        members.Remove(member);
    }

    public List<T>.Enumerator GetEnumerator() => members.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
