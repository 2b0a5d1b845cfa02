using Engine;

/// <summary>Something in the scene that can be tapped: a touch that begins and ends on it, and on no panel.</summary>
public class UIClickableCollider : Component
{
    public enum State
    {
        Idle,
        Pressed,
        Released,
    }

    /// <summary>Areas of panels that let a tap through.</summary>
    private static readonly string[] exceptions =
    [
        "GUI",
        "JoystickArea",
        "RotationArea",
        "Trigger",
        "FingerControlArea",
    ];

    /// <summary>What is clicked: the object's own collider, unless another is set.</summary>
    public Collider? collider;

    /// <summary>What a click calls, from data; what code sets comes after that.</summary>
    public Call[] calls = [];

    private State state;

    [NotData]
    public Action? onClick { get; set; }

    public virtual void Execute()
    {
        Call.RunAll(calls);
        onClick?.Invoke();
        Messenger.Broadcast(MessengerEvents.ON_3D_COLLIDER_CLICKED, SceneObject.Name);
    }

    protected override void OnStart() => collider = collider.OrNone() ?? GetComponent<Collider>();

    protected override void OnFrame()
    {
        if (World.Input.Pointers.Count == 0)
        {
            state = State.Idle;
            return;
        }
        Pointer touch = World.Input.Pointers[0];
        if (state == State.Idle)
        {
            if (touch.Phase == PointerPhase.Began && RayHit(touch.Position))
                state = State.Pressed;
        }
        else if (touch.Phase == PointerPhase.Ended)
        {
            state = State.Idle;
            if (RayHit(touch.Position))
                Execute();
        }
    }

    private bool RayHit(Vector2 place) =>
        collider.IsAlive()
        && GameMainCamera.Instance.camera is { } camera
        && (World.Ui.HoveredObject is not { } panel || exceptions.Contains(panel.Name))
        && collider.Raycast(camera.ScreenRay(place)) != null;
}
