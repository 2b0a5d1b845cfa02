/// <summary>Holds from an event without arguments until the behaviour has ended.</summary>
public class RbcListenEvent : RoomBehaviorCondition
{
    private bool triggered;

    /// <summary>One of <see cref="MessengerEvents"/>, or of the scripts' own.</summary>
    public string eventID = "";

    public override void Clear() => triggered = false;

    public override bool Evaluate() => triggered;

    protected override void OnCreated() => this.Listen(eventID, () => triggered = true);
}
