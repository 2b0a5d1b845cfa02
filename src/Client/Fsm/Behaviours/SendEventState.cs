/// <summary>Tells the rest of the game that it begins, or that it came to its end.</summary>
public class SendEventState : AnimationBasedState
{
    public string eventName = "";
    public bool sendOnInit;

    /// <summary>Sends the event when the state is through, but not when something else ends it.</summary>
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
