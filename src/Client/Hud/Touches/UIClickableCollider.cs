using Engine;

/// <summary>Makes an object clickable, by a touch that begins and ends on it and isn't on a panel.</summary>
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

    /// <summary>The collider to click; the object's own unless another is set.</summary>
    public Collider? collider;

    /// <summary>The calls set in data. They run before <see cref="onClick"/>.</summary>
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
