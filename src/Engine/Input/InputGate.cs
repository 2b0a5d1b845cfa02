namespace Engine;

/// <summary>
/// Open while nothing blocks it. Each blocker has a name, so that closing one of two dialogs doesn't lift the other's
/// block.
/// </summary>
public sealed class InputGate
{
    private readonly HashSet<string> blockers = [];

    public bool IsOpen => blockers.Count == 0;

    /// <summary>The names of the present blockers, for messages.</summary>
    public IReadOnlyCollection<string> Blockers => blockers;

    /// <summary>Blocking twice under one name counts once.</summary>
    public void Block(string name) => blockers.Add(name);

    public void Unblock(string name) => blockers.Remove(name);
}
