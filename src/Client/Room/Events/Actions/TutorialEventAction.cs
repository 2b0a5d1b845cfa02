namespace EventHandler;

/// <summary>Sends an event to the tutorial.</summary>
public class TutorialEventAction : BaseAction
{
    public string eventID = "";

    public override void Execute(EventHandlerHandler handler) =>
        Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, eventID);
}
