namespace Engine;

/// <summary>
/// Open as long as nobody blocks it. Each blocker has a name, so that two dialogs, say, can't open it under each other.
/// </summary>
public sealed class InputGate
{
    private readonly HashSet<string> blockers = [];

    public bool IsOpen => blockers.Count == 0;

    /// <summary>The names of those who keep it closed, for messages.</summary>
    public IReadOnlyCollection<string> Blockers => blockers;

    /// <summary>Blocking twice under one name counts once.</summary>
    public void Block(string name) => blockers.Add(name);

    public void Unblock(string name) => blockers.Remove(name);
}
