namespace Engine;

/// <summary>The running components of one kind by creation. Disabled ones are removed on the next read.</summary>
internal sealed class Roster<T>
    where T : Component
{
    private static readonly Comparison<T> ByCreation = static (a, b) => a.CreationNumber.CompareTo(b.CreationNumber);

    private readonly List<T> members = [];
    private bool isSorted = true;
    private int roomBeforePruning = 64;

    /// <summary>The running members, valid until the next change.</summary>
    public List<T> Running
    {
        get
        {
            Prune();
            if (!isSorted)
                members.Sort(ByCreation);
            isSorted = true;
            return members;
        }
    }

    public void Add(T member)
    {
        if ((member.Listed & FramePhases.Drawing) != 0)
            return;
        // Without a window nothing reads the list, so additions must prune it, or it would grow with every object ever
        // created.
        if (members.Count >= roomBeforePruning)
        {
            Prune();
            roomBeforePruning = System.Math.Max(64, members.Count * 2);
        }
        isSorted &= members.Count == 0 || members[^1].CreationNumber < member.CreationNumber;
        member.Listed |= FramePhases.Drawing;
        members.Add(member);
    }

    /// <summary>Removes components that no longer run.</summary>
    public void Prune() => members.RemoveAll(Leaves);

    private static bool Leaves(T member)
    {
        if (member.IsRunning)
            return false;
        member.Listed &= ~FramePhases.Drawing;
        return true;
    }
}
