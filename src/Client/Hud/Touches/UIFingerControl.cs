using Engine;

/// <summary>
/// Moves the camera outside battles: dragging with one finger moves it over the ground, pinching zooms. Switched on by
/// scripts.
/// </summary>
public class UIFingerControl : Component
{
    private static readonly Key[] buttons = [Key.Mouse0, Key.Mouse1, Key.Mouse2];

    /// <summary>World units per pixel.</summary>
    public float dragSeppd = 0.02f;
    public float zoomSeppd = 0.01f;

    /// <summary>World units away per step of the wheel; if negative, turning it up moves the camera closer.</summary>
    public float mouseZoomSeppd = 0.1f;

    /// <summary>The area that takes touches.</summary>
    private Collider? collider;

    /// <summary>Reads the mouse directly, not as the touch that it is for other components.</summary>
    private bool useMouse;
    private bool isZooming;
    private bool isMoving;
    private Key useMouseClickID;

    /// <summary>Null until the drag reaches this area, since it may have started on a button.</summary>
    private Vector2? lastTouchPos;
    private float distanceLast;

    private IReadOnlyList<Pointer> Touches => World.Input.Pointers;

    protected override void OnCreated()
    {
        collider = GetComponent<Collider>();
        useMouse = World.Input.MouseIsPointer;
        this.Listen<bool>(MessengerEvents.ON_ENABLE_FINGERCONTROL, enable => Enabled = enable);
        Enabled = false;
    }

    protected override void OnFrame()
    {
        if (!collider.IsAlive())
            return;
        switch (CountContacts())
        {
            case 0:
                TurnWheel();
                isZooming = isMoving = false;
                lastTouchPos = null;
                break;
            case 1 when useMouse:
                DragByMouse();
                break;
            case 1:
                DragByFinger();
                break;
            default:
                Pinch();
                break;
        }
    }

    private int CountContacts()
    {
        if (!useMouse)
            return Touches.Count;
        useMouseClickID = Key.None;
        foreach (Key button in buttons)
        {
            if (useMouseClickID == Key.None && World.Input.IsHeld(button))
                useMouseClickID = button;
        }
        return useMouseClickID == Key.None ? 0 : 1;
    }

    private void DragByFinger()
    {
        if (isZooming)
            return;
        isMoving = true;
        Pointer touch = Touches[0];
        if (!CheckRayHit(touch.Position))
            return;
        if (touch.Phase == PointerPhase.Moved && lastTouchPos is { } last)
            MoveBy(touch.Position - last);
        if (touch.Phase is PointerPhase.Began or PointerPhase.Moved)
            lastTouchPos = touch.Position;
    }

    private void DragByMouse()
    {
        Vector2 place = World.Input.MousePosition;
        if (!CheckRayHit(place))
            return;
        if (!World.Input.IsPressed(useMouseClickID) && lastTouchPos is { } last)
            MoveBy(place - last);
        lastTouchPos = place;
    }

    private void TurnWheel()
    {
        if (useMouse && World.Input.Scroll.y is not 0f and var steps && !World.Ui.IsShielded(World.Input.MousePosition))
            Zoom(-mouseZoomSeppd * steps);
    }

    private void Pinch()
    {
        isZooming = true;
        Pointer first = Touches[0];
        Pointer second = Touches[1];
        if (!CheckRayHit(first.Position) || !CheckRayHit(second.Position))
            return;
        float distance = Vector2.Distance(first.Position, second.Position);
        if (IsChanging(first) || IsChanging(second))
        {
            if (isMoving)
                isMoving = false; // The pinch starts now, so there is no previous distance yet.
            else if (first.Phase != PointerPhase.Moved && second.Phase != PointerPhase.Moved)
                return;
            else if (distanceLast != 0f)
                Zoom((distance - distanceLast) * zoomSeppd);
        }
        distanceLast = distance;
    }

    private static bool IsChanging(Pointer touch) => touch.Phase is PointerPhase.Moved or PointerPhase.Ended;

    /// <summary>Moves the camera opposite to the finger, so that the ground follows it.</summary>
    private void MoveBy(Vector2 pixels) =>
        GameMainCamera.Instance.MoveDirectly(
            new Vector3(-pixels.x, 0f, -pixels.y) * dragSeppd,
            Space.World,
            moveBonus: true
        );

    private static void Zoom(float ahead) =>
        GameMainCamera.Instance.MoveDirectly(new(0f, 0f, ahead), Space.Self, moveBonus: true);

    private bool CheckRayHit(Vector2 place) =>
        !World.Ui.IsShielded(place)
        && GameMainCamera.Instance.camera is { } camera
        && collider!.Raycast(camera.ScreenRay(place)) != null;
}
