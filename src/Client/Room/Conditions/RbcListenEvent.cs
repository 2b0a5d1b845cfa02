/// <summary>Holds after an event without arguments, until the behaviour ends.</summary>
public class RbcListenEvent : RoomBehaviorCondition
{
    private bool triggered;

    /// <summary>An event of <see cref="MessengerEvents"/> or of the scripts.</summary>
    public string eventID = "";

    public override void Clear() => triggered = false;

    public override bool Evaluate() => triggered;

    protected override void OnCreated() => this.Listen(eventID, () => triggered = true);
}
