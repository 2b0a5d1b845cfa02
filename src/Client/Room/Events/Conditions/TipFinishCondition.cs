namespace EventHandler;

/// <summary>Holds from when a tip was closed.</summary>
public class TipFinishCondition : LatchedIDCondition
{
    public string tipID = "";

    protected override string EventName => MessengerEvents.ON_FINISH_TIP;

    protected override string WantedID => tipID;
}
