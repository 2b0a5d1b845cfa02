using Engine;

/// <summary>Records its callbacks in a list that tests read.</summary>
public class Recorder : Component
{
    public static readonly List<string> Calls = [];

    /// <summary>Actions to run inside the callbacks, by their recorded names.</summary>
    public readonly Dictionary<string, Action> When = [];

    protected override void OnCreated() => Note("created");

    protected override void OnEnabled() => Note("enabled");

    protected override void OnStart() => Note("start");

    protected override void OnPhysicsStep() => Note("fixed");

    protected override void OnFrame() => Note("frame");

    protected override void OnLateFrame() => Note("late");

    protected override void OnDisabled() => Note("disabled");

    protected override void OnDestroyed() => Note("destroyed");

    protected void Note(string call)
    {
        Calls.Add($"{SceneObject.Name} {call}");
        When.GetValueOrDefault(call)?.Invoke();
    }
}
