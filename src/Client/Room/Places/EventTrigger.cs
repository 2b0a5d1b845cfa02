using Engine;

/// <summary>
/// Sends an event with its id when a character enters or leaves the trigger collider on its object. This follows the
/// display: for anything that affects a fight use <see cref="RbcRadius"/>.
/// </summary>
public class EventTrigger : Component, ITriggerListener
{
    public enum TriggerCharacterType
    {
        Player,
        Monster,
    }

    public int triggerID;

    /// <summary>
    /// Monsters are noticed only if they have a <see cref="Collider"/> and a <see cref="Body"/>, which the game's own
    /// haven't.
    /// </summary>
    public TriggerCharacterType triggerCharacterType;

    void ITriggerListener.OnTriggerEnter(Collider other)
    {
        if (Concerns(other.SceneObject.GetComponentInParent<Character>()))
            Messenger.Broadcast(MessengerEvents.ON_TRIGGER_ENTER, triggerID);
    }

    /// <summary>Unlike entering, only reacts to a collider on the character's own object.</summary>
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
