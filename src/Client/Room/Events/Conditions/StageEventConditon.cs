namespace EventHandler;

/// <summary>Holds from when the scripts have announced an event of the stage.</summary>
public class StageEventConditon : LatchedIDCondition
{
    public string eventID = "";

    protected override string EventName => MessengerEvents.ON_STAGE_EVENT;

    protected override string WantedID => eventID;
}
