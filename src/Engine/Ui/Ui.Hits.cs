namespace Engine;

// Which object is under a point of the screen.
public sealed partial class Ui
{
    /// <summary>The object that a touch at a pixel would reach, and the camera through which.</summary>
    public SceneObject? FindTouched(Vector2 screen, out UiCamera? through)
    {
        foreach (UiCamera camera in cameras)
        {
            if (
                camera.EventMask == 0
                || camera.Camera is not { IsRunning: true } eye
                || !eye.PixelRect.Contains(screen)
            )
                continue;
            Ray ray = eye.ScreenRay(screen);
            int layers = camera.EventMask & eye.CullingMask;
            SceneObject? hit = camera.Kind == UiEventKind.World ? FindCollider(ray, layers) : FindArea(ray, layers);
            if (hit == null)
                continue;
            through = camera;
            return hit;
        }
        through = null;
        return null;
    }

    /// <summary>Keeps touches on panels from gestures on the scene behind, such as dragging the camera.</summary>
    public bool ShieldsScene { get; set; }

    /// <summary>Whether a gesture on the scene must ignore a touch at this pixel, because it hits a panel.</summary>
    public bool IsShielded(Vector2 screen) =>
        ShieldsScene && FindTouched(screen, out UiCamera? through) != null && through!.Kind == UiEventKind.Panels;

    /// <summary>
    /// Whether keys and mouse buttons may act on the scene. They may not while input is blocked, a text is being typed, or
    /// something takes the touches of the whole screen, such as the backdrop of a dialog.
    /// </summary>
    public bool LeavesKeysToScene => world.Input.Gate.IsOpen && !IsTyping && !IsScreenCovered;

    private bool IsScreenCovered =>
        FindTouched(Vector2.Zero, out UiCamera? through) is { } touched
        && through!.Kind == UiEventKind.Panels
        && touched == FindTouched(new(world.Screen.Width - 1, world.Screen.Height - 1), out _);

    private SceneObject? FindCollider(Ray ray, int layers) =>
        world.Physics.Raycast(ray, layers: new LayerMask(layers))?.SceneObject;

    private SceneObject? FindArea(Ray ray, int layers)
    {
        SortPanels();
        for (int i = panels.Count - 1; i >= 0; i--)
        {
            if (panels[i].TouchAreas.Count > 0 && FindArea(panels[i], ray, layers) is { } area)
                return area.SceneObject;
        }
        return null;
    }

    private static TouchArea? FindArea(Panel panel, Ray ray, int layers)
    {
        TouchArea? top = null;
        foreach (TouchArea area in panel.TouchAreas)
        {
            bool isHigher =
                top == null || area.Depth > top.Depth || area.Depth == top.Depth && area.TreeIndex > top.TreeIndex;
            if (isHigher && (layers >> area.SceneObject.Layer & 1) != 0 && area.IsTouchedBy(ray))
                top = area;
        }
        return top != null && panel.ShowsPointOn(ray) ? top : null;
    }
}
