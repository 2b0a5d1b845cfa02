using Engine;

/// <summary>Forwards the events of its object's animations.</summary>
public class AnimationEventListener : Component
{
    /// <summary>Gets the event's text.</summary>
    [NotData]
    public Action<string>? onEvent { get; set; }

    /// <summary>Called by the events of clips.</summary>
    public void OnAnimationEvent(string name) => onEvent?.Invoke(name);

    public void OnEvent(string name) => onEvent?.Invoke(name);
}
