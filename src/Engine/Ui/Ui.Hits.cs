namespace Engine;

// Which object is under a point of the screen.
public sealed partial class Ui
{
    /// <summary>
    /// In pixels. Widgets are a whole number of units wide, so one that fills the screen may end just before its edge.
    /// </summary>
    private const float CoverMargin = 3f;

    /// <summary>The object that a touch at a pixel would reach, and the camera through which.</summary>
    public SceneObject? FindTouched(Vector2 screen, out UiCamera? through) => FindTouched(screen, null, out through);

    /// <param name="held">Counts as touched, unless something is in front of it.</param>
    private SceneObject? FindTouched(Vector2 screen, SceneObject? held, out UiCamera? through)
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
            SceneObject? hit =
                camera.Kind == UiEventKind.World ? FindCollider(ray, layers) : FindArea(ray, layers, held);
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
    /// Whether keys and mouse buttons may act for an object: a panel, a control or something in the scene behind them. Like
    /// a touch, a key doesn't get through what covers the screen in front of the object, such as the backdrop of a dialog.
    /// No key acts while a text is being typed.
    /// </summary>
    public bool LeavesKeysTo(SceneObject item) => !IsTyping && !IsCovered(item);

    /// <summary>Looks from front to back for a part of the object, or something that covers the screen.</summary>
    private bool IsCovered(SceneObject item)
    {
        SortPanels();
        var edge = new Vector2(CoverMargin, CoverMargin);
        foreach (UiCamera camera in cameras)
        {
            if (camera is not { Kind: UiEventKind.Panels, Camera: { IsRunning: true } eye })
                continue;
            int layers = camera.EventMask & eye.CullingMask;
            Rect screen = eye.PixelRect;
            ReadOnlySpan<Ray> corners =
            [
                eye.ScreenRay(screen.Position + edge),
                eye.ScreenRay(screen.Position + screen.Size - edge),
            ];
            for (int i = panels.Count - 1; i >= 0; i--)
            {
                if (FindPartOrCover(panels[i], item, layers, corners) is { } found)
                    return !IsPart(found, item);
            }
        }
        return false;
    }

    private static TouchArea? FindPartOrCover(Panel panel, SceneObject item, int layers, ReadOnlySpan<Ray> corners)
    {
        TouchArea? top = null;
        foreach (TouchArea area in panel.TouchAreas)
        {
            if (
                (layers >> area.SceneObject.Layer & 1) != 0
                && area.IsInFrontOf(top)
                && (IsPart(area, item) || CoversScreen(area, corners))
            )
                top = area;
        }
        return top;
    }

    /// <summary>Also true for the hole that a lesson leaves for a part of the object.</summary>
    private static bool IsPart(TouchArea area, SceneObject item) =>
        area.IsRunning && (area.Behind.OrNone() ?? area.SceneObject).Transform.IsChildOf(item.Transform);

    private static bool CoversScreen(TouchArea area, ReadOnlySpan<Ray> corners)
    {
        foreach (Ray corner in corners)
        {
            if (!IsTouched(area, corner))
                return false;
        }
        return true;
    }

    private static bool IsTouched(TouchArea area, Ray ray) => area.IsTouchedBy(ray) && area.Panel!.ShowsPointOn(ray);

    private SceneObject? FindCollider(Ray ray, int layers) =>
        world.Physics.Raycast(ray, layers: new LayerMask(layers))?.SceneObject;

    private SceneObject? FindArea(Ray ray, int layers, SceneObject? held)
    {
        SortPanels();
        for (int i = panels.Count - 1; i >= 0; i--)
        {
            if (panels[i].TouchAreas.Count > 0 && FindArea(panels[i], ray, layers, held) is { } area)
                return area.SceneObject;
        }
        return null;
    }

    private static TouchArea? FindArea(Panel panel, Ray ray, int layers, SceneObject? held)
    {
        TouchArea? top = null;
        foreach (TouchArea area in panel.TouchAreas)
        {
            if (
                area.IsInFrontOf(top)
                && (layers >> area.SceneObject.Layer & 1) != 0
                && (area.SceneObject == held ? area.IsOpen : area.IsTouchedBy(ray))
            )
                top = area;
        }
        return top != null && panel.ShowsPointOn(ray) ? top : null;
    }
}
