/// <summary>Announces an event of the tutorial.</summary>
public class RoomTutorialEventBehavior : RoomBehavior
{
    public string eventID = "";

    protected override void OnActivatedInternal() => Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, eventID);
}
