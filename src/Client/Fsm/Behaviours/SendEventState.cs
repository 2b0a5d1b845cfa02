/// <summary>Broadcasts an event when it begins or finishes.</summary>
public class SendEventState : AnimationBasedState
{
    public string eventName = "";
    public bool sendOnInit;

    /// <summary>Sends the event when the state finishes, but not when another state interrupts it.</summary>
    public bool sendOnEnd = true;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (sendOnInit)
            Messenger.Broadcast(eventName);
    }

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        if (sendOnEnd)
            Messenger.Broadcast(eventName);
    }
}
