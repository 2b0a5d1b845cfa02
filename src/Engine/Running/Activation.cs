namespace Engine;

/// <summary>
/// Calls OnCreated, OnEnabled and OnDisabled when objects become active or inactive: all are created before any is
/// enabled, parents first. The objects are collected before the first call, since a call may move, add or destroy
/// objects.
/// </summary>
internal sealed class Activation
{
    // Used as a stack: nested activations append their objects at the end and remove them before they return.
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
