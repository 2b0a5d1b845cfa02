/// <summary>Holds once an event was broadcast since the state began.</summary>
public class EventReceivedTrigger : BaseTrigger
{
    private bool received;

    public string eventName = "";

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        received = false;
    }

    public override bool Evaluate(Vantrels machine) => received;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (eventName != "")
            this.Listen(eventName, () => received = true);
    }
}
