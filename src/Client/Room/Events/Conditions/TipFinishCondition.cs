namespace EventHandler;

/// <summary>Holds after a tip was closed.</summary>
public class TipFinishCondition : LatchedIDCondition
{
    public string tipID = "";

    protected override string EventName => MessengerEvents.ON_FINISH_TIP;

    protected override string WantedID => tipID;
}
