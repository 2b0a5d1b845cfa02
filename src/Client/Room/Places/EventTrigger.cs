using Engine;

/// <summary>
/// Announces by its number who enters and leaves the trigger collider on its object. That follows the picture: what decides
/// a fight asks <see cref="RbcRadius"/> instead.
/// </summary>
public class EventTrigger : Component, ITriggerListener
{
    public enum TriggerCharacterType
    {
        Player,
        Monster,
    }

    public int triggerID;
    public TriggerCharacterType triggerCharacterType;

    void ITriggerListener.OnTriggerEnter(Collider other)
    {
        if (Concerns(other.SceneObject.GetComponentInParent<Character>()))
            Messenger.Broadcast(MessengerEvents.ON_TRIGGER_ENTER, triggerID);
    }

    /// <summary>Only a collider on the character's own object counts here.</summary>
    void ITriggerListener.OnTriggerExit(Collider other)
    {
        if (Concerns(other.GetComponent<Character>()))
            Messenger.Broadcast(MessengerEvents.ON_TRIGGER_EXIT, triggerID);
    }

    private bool Concerns(Character? character) =>
        triggerCharacterType switch
        {
            TriggerCharacterType.Player => character is Player { playerData.isNPC: false },
            TriggerCharacterType.Monster => character is Monster,
            _ => false,
        };
}
