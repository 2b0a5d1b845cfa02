namespace EventHandler;

/// <summary>Holds after the scripts have sent a certain event of the stage.</summary>
public class StageEventConditon : LatchedIDCondition
{
    public string eventID = "";

    protected override string EventName => MessengerEvents.ON_STAGE_EVENT;

    protected override string WantedID => eventID;
}
