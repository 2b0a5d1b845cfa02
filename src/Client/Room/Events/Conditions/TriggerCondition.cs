/*
 * Latches matching trigger events as they arrive, until the next evaluation reads and clears the
 * latch.
 */
namespace EventHandler;

/// <summary>Holds once each time that a character enters or leaves an <see cref="EventTrigger"/>.</summary>
public class TriggerCondition : BaseCondition
{
    private bool triggered;

    public int triggerID;
    public TriggerFlag triggerFlag;

    public override void Init() { }

    /// <summary>
    /// Reading has a side effect: two matching events before one evaluation count once, and a
    /// second call right after returns false.
    /// </summary>
    public override bool Evaluate()
    {
        bool held = triggered;
        triggered = false;
        return held;
    }

    protected override void OnCreated()
    {
        Listen(MessengerEvents.ON_TRIGGER_ENTER, TriggerFlag.Enter);
        Listen(MessengerEvents.ON_TRIGGER_EXIT, TriggerFlag.Exit);
    }

    private void Listen(string eventName, TriggerFlag flag) =>
        this.Listen<int>(eventName, id => triggered |= id == triggerID && triggerFlag == flag);
}
