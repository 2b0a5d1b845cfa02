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

    private Dictionary<Condition, string>? events;

    /// <summary>At first those that the panel sets. Lessons may change them before the panel is first shown.</summary>
    private Dictionary<Condition, string> Events
    {
        get
        {
            if (events != null)
                return events;
            events = [];
            foreach (TriggerInfo trigger in triggers)
                AddTrigger(trigger.condition, trigger.eventID);
            return events;
        }
    }

    /// <summary>Sets the event that a condition raises, replacing an earlier one.</summary>
    public void AddTrigger(Condition condition, string eventID)
    {
        if (!string.IsNullOrEmpty(eventID))
            Events[condition] = eventID;
    }

    public void RemoveTrigger(Condition condition) => Events.Remove(condition);

    public void TriggerIf(Condition condition)
    {
        if (Events.TryGetValue(condition, out string? eventID))
            Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, eventID);
    }

    protected override void OnCreated() => TriggerIf(Condition.OnAwake);

    protected override void OnEnabled() => TriggerIf(Condition.OnEnable);

    protected override void OnDisabled() => TriggerIf(Condition.OnDisable);

    protected override void OnStart() => TriggerIf(Condition.OnStart);

    protected override void OnDestroyed() => TriggerIf(Condition.OnDestroy);

    private void OnClick() => TriggerIf(Condition.OnClick);

    private void OnDragStart() => TriggerIf(Condition.OnDragStart);

    private void OnDragEnd() => TriggerIf(Condition.OnDragEnd);

    private void OnPress(bool isPressed) => TriggerIf(isPressed ? Condition.OnPress : Condition.OnRelease);
}
