using Lockstep;

/// <summary>Holds after an event without arguments, until the behaviour ends.</summary>
public class RbcListenEvent : RoomBehaviorCondition
{
    private bool triggered;

    /// <summary>An event of <see cref="MessengerEvents"/> or of the scripts.</summary>
    public string eventID = "";

    public override void Clear() => triggered = false;

    public override bool Evaluate() => triggered;

    /// <summary>Panels and cameras send events between two steps, and on each client at another time.</summary>
    protected override void OnCreated()
    {
        var heard = new SharedCause(this, Hear);
        this.Listen(
            eventID,
            () =>
            {
                if (LockstepManager.IsInStep)
                    Hear();
                else
                    heard.KeepHappening();
            }
        );
    }

    private void Hear() => triggered = true;
}
