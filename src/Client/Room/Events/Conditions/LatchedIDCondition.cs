namespace EventHandler;

/// <summary>Holds from when an event has named one id.</summary>
public abstract class LatchedIDCondition : BaseCondition
{
    private bool triggered;

    /// <summary>The event that the condition waits for, which carries a text.</summary>
    protected abstract string EventName { get; }

    protected abstract string WantedID { get; }

    public override void Init() => triggered = false;

    public override bool Evaluate() => triggered;

    protected override void OnCreated() => this.Listen<string>(EventName, id => triggered |= id == WantedID);
}
