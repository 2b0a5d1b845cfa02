namespace Engine;

/// <summary>
/// Makes the calls that follow when objects begin or cease to be active: all are created before any is enabled, parents
/// first. Whom it concerns is noted before the first call, because a call may move, add, switch and destroy objects.
/// </summary>
internal sealed class Activation
{
    // What a call changes in turn is noted behind those whose turn it is, and is done when that call returns.
    private readonly List<SceneObject> changed = [];

    public void Refresh(SceneObject top)
    {
        int first = changed.Count;
        top.NoteActivity(changed);
        MakeCalls(first);
    }

    public void Refresh(IReadOnlyList<SceneObject> tops)
    {
        int first = changed.Count;
        foreach (SceneObject top in tops)
            top.NoteActivity(changed);
        MakeCalls(first);
    }

    private void MakeCalls(int first)
    {
        int end = changed.Count;
        for (int i = first; i < end; i++)
            changed[i].CreateComponents();
        for (int i = first; i < end; i++)
            changed[i].RefreshRunning();
        changed.RemoveRange(first, end - first);
    }
}
