/// <summary>Sends an event to the tutorial.</summary>
public class RoomTutorialEventBehavior : RoomBehavior
{
    public string eventID = "";

    protected override void OnActivatedInternal() => Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, eventID);
}
