namespace Engine;

/// <summary>
/// Simulates a finger on this object with keys, for controls made for touch: one key presses its centre, four others
/// drag from there, as on a joystick.
/// </summary>
public sealed class KeyFinger : Component
{
    // Above the ids of real touches.
    private const int FirstPointer = 1000;

    private bool isDown;

    public Key Press { get; set; }
    public Key Up { get; set; }
    public Key Down { get; set; }
    public Key Left { get; set; }
    public Key Right { get; set; }

    /// <summary>The distance of the drag, in the object's local units.</summary>
    public float Reach { get; set; } = 100f;

    private int Pointer => FirstPointer + InstanceId;

    protected internal override void OnFrame()
    {
        var way = new Vector2(Held(Right) - Held(Left), Held(Up) - Held(Down));
        bool isHeld = (way != Vector2.Zero || World.Input.IsHeld(Press)) && World.Ui.LeavesKeysTo(SceneObject);
        if (!isHeld || World.Ui.FindUiCamera(SceneObject.Layer)?.Camera is not { } camera)
        {
            LetGo();
            return;
        }
        if (!isDown)
        {
            Vector2 centre = camera.WorldToScreen(Transform.Position);
            if (World.Ui.FindTouched(centre, out _) != SceneObject)
                return; // The touch would reach something else.
            World.Input.PressPointer(Pointer, centre);
            isDown = true;
        }
        World.Input.MovePointer(Pointer, camera.WorldToScreen(Transform.TransformPoint(way.Normalized * Reach)));
    }

    protected internal override void OnDisabled() => LetGo();

    private int Held(Key key) => World.Input.IsHeld(key) ? 1 : 0;

    private void LetGo()
    {
        if (isDown)
            World.Input.ReleasePointer(Pointer);
        isDown = false;
    }
}
