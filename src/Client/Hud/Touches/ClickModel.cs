/*
 * Polls the left mouse button each frame: a press over the model broadcasts ON_3DOBJECT_PRESSED
 * and colors it, and a release restores the color and broadcasts ON_3DOBJECT_CLICKED if the mouse
 * is over the model.
 */
using Engine;

/// <summary>A model that is highlighted while the mouse presses it, and sends events for presses and clicks.</summary>
public class ClickModel : Component
{
    private static readonly Color pressedColor = new(1f, 0.9216f, 0.0157f);

    private Color ownColor;

    private Material? Paint => GetComponent<Renderer>()?.Material;

    protected override void OnCreated() => ownColor = Paint?.Color ?? Color.White;

    protected override void OnFrame()
    {
        if (World.Ui.IsDragging)
            return;
        if (World.Input.IsPressed(Key.Mouse0) && IsUnderMouse())
        {
            Messenger.Broadcast(MessengerEvents.ON_3DOBJECT_PRESSED, SceneObject);
            Paint?.Color = pressedColor;
        }
        if (!World.Input.IsReleased(Key.Mouse0))
            return;
        // Restored before the hit test, so the highlight also ends when the mouse has left the
        // model.
        Paint?.Color = ownColor;
        if (IsUnderMouse())
            Messenger.Broadcast(MessengerEvents.ON_3DOBJECT_CLICKED, SceneObject);
    }

    /// <summary>Suppresses the click after a drag.</summary>
    private void OnDrag(Vector2 delta) => World.Ui.CurrentPointer.AllowsClick = false;

    /// <summary>
    /// The ray must hit this very object; a hit on another one, even a child, doesn't count.
    /// </summary>
    private bool IsUnderMouse() =>
        World.Ui.LeavesKeysTo(SceneObject)
        && GameMainCamera.Instance.camera is { } camera
        && World.Physics.Raycast(camera.ScreenRay(World.Input.MousePosition))?.SceneObject == SceneObject;
}
