namespace EventHandler;

/// <summary>Holds after an event with a certain id.</summary>
public abstract class LatchedIDCondition : BaseCondition
{
    private bool triggered;

    /// <summary>The event that the condition waits for. Its argument is the id.</summary>
    protected abstract string EventName { get; }

    protected abstract string WantedID { get; }

    public override void Init() => triggered = false;

    public override bool Evaluate() => triggered;

    protected override void OnCreated() => this.Listen<string>(EventName, id => triggered |= id == WantedID);
}
