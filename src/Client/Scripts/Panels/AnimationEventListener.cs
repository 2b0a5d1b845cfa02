using Engine;

/// <summary>Hands on what the animation of its object tells.</summary>
public class AnimationEventListener : Component
{
    /// <summary>Gets the event's text.</summary>
    [NotData]
    public Action<string>? onEvent { get; set; }

    /// <summary>Called by the events of clips.</summary>
    public void OnAnimationEvent(string name) => onEvent?.Invoke(name);

    public void OnEvent(string name) => onEvent?.Invoke(name);
}
