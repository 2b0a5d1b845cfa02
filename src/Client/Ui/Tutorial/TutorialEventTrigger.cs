using Engine;

/// <summary>Raises tutorial events for what happens to its object.</summary>
public class TutorialEventTrigger : Component
{
    public enum Condition
    {
        OnAwake,
        OnEnable,
        OnDisable,
        OnStart,
        OnDestroy,
        OnClick,
        OnDragStart,
        OnDragEnd,
        OnPress,
        OnRelease,
    }

    /// <summary>An event, and what raises it.</summary>
    [Data]
    public class TriggerInfo
    {
        public string eventID = "";
        public Condition condition = Condition.OnClick;
    }

    public TriggerInfo[] triggers = [];

    private readonly Dictionary<Condition, string> events = [];

    /// <summary>Sets the event that a condition raises, replacing an earlier one.</summary>
    public void AddTrigger(Condition condition, string eventID)
    {
        if (!string.IsNullOrEmpty(eventID))
            events[condition] = eventID;
    }

    public void RemoveTrigger(Condition condition) => events.Remove(condition);

    public void TriggerIf(Condition condition)
    {
        if (events.TryGetValue(condition, out string? eventID))
            Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, eventID);
    }

    protected override void OnCreated()
    {
        foreach (TriggerInfo trigger in triggers)
            AddTrigger(trigger.condition, trigger.eventID);
        TriggerIf(Condition.OnAwake);
    }

    protected override void OnEnabled() => TriggerIf(Condition.OnEnable);

    protected override void OnDisabled() => TriggerIf(Condition.OnDisable);

    protected override void OnStart() => TriggerIf(Condition.OnStart);

    protected override void OnDestroyed() => TriggerIf(Condition.OnDestroy);

    private void OnClick() => TriggerIf(Condition.OnClick);

    private void OnDragStart() => TriggerIf(Condition.OnDragStart);

    private void OnDragEnd() => TriggerIf(Condition.OnDragEnd);

    private void OnPress(bool isPressed) => TriggerIf(isPressed ? Condition.OnPress : Condition.OnRelease);
}
