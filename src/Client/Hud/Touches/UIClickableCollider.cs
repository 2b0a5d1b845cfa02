using Engine;

/// <summary>Something in the scene that can be tapped.</summary>
public class UIClickableCollider : Component
{
    public enum State
    {
        Idle,
        Pressed,
        Released,
    }

    [NotData]
    public Action? onClick { get; set; }

    public virtual void Execute()
    {
        onClick?.Invoke();
        Messenger.Broadcast(MessengerEvents.ON_3D_COLLIDER_CLICKED, SceneObject.Name);
    }
}
