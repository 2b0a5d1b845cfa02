using Engine;

/// <summary>
/// Keeps a widget at the screen position of an object. Hides its children while that is off the screen.
/// </summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class UIFollowTarget : Component
{
    public delegate void OnVisibilityChange(bool visible);

    private bool? wasVisible;

    public Transform? target;

    // The cameras that render the target and this widget; found automatically if not set.
    public Camera? gameCamera;
    public Camera? uiCamera;

    public bool disableIfInvisible = true;

    /// <summary>Updates the position in every frame; otherwise only <see cref="UpdateOnce"/> does.</summary>
    public bool enableUpdate = true;

    /// <summary>Destroys the widget if it has no target at its start.</summary>
    public bool destroyWithTarget = true;

    /// <summary>Ignores the rotation of the target's parent for the target's offset from it.</summary>
    public bool followInitDir = true;

    /// <summary>Called instead of hiding or showing the children.</summary>
    [NotData]
    public Action<bool>? visibleStatusHandler { get; set; }

    /// <summary>Called whenever the widget appears or disappears.</summary>
    [NotData]
    public OnVisibilityChange? onChange { get; set; }

    /// <summary>The widget's offset from the point, in the widget's units.</summary>
    public Vector3 offset { get; set; }

    public bool isVisible => wasVisible == true;

    /// <param name="force">Updates the position even if the point is off the screen.</param>
    public void UpdateOnce(bool force)
    {
        if (!CheckEnvironment())
            return;
        Vector3 place = gameCamera!.WorldToViewport(GetNowTargetPos());
        bool isInFront = place.z > 0f || gameCamera.IsOrthographic;
        bool isOnScreen = place is { x: > 0f and < 1f, y: > 0f and < 1f };
        bool visible = isInFront && (isOnScreen || !disableIfInvisible);
        bool changes = visible != wasVisible;
        if (force || visible || changes && disableIfInvisible)
            UpdatePosition(place);
        if (!changes)
            return;
        wasVisible = visible;
        if (disableIfInvisible)
            SetVisible(visible);
        Guard.Tell(onChange, visible, static (tell, visible) => tell(visible));
    }

    /// <summary>Finds the cameras if necessary; false without a target or a camera.</summary>
    public bool CheckEnvironment()
    {
        if (!target.IsAlive())
            return false;
        gameCamera = gameCamera.OrNone() ?? World.Ui.FindCamera(target.SceneObject.Layer);
        uiCamera = uiCamera.OrNone() ?? World.Ui.FindUiCamera(SceneObject.Layer)?.Camera;
        return gameCamera != null && uiCamera != null;
    }

    /// <summary>The followed point in the world. Requires a target.</summary>
    public Vector3 GetNowTargetPos() =>
        followInitDir && target!.Parent is { } parent
            ? parent.Position + Vector3.Scale(target.LocalPosition, parent.LossyScale)
            : target!.Position;

    /// <summary>The followed point in the world; zero without a target.</summary>
    public Vector3 CalcTargetPosition() => target.IsAlive() ? GetNowTargetPos() : Vector3.Zero;

    /// <summary>Moves the widget to a viewport position, from (0, 0) to (1, 1). False without a UI camera.</summary>
    public bool UpdatePosition(float x, float y, float z)
    {
        if (uiCamera.OrNone() == null)
            return false;
        UpdatePosition(new(x, y, z));
        return true;
    }

    /// <summary>Moves the widget to the screen position of a world point, and returns its local position.</summary>
    public Vector3 GetLocalPosition(Vector3 worldPoint) =>
        gameCamera.OrNone()?.WorldToViewport(worldPoint) is { } place && UpdatePosition(place.x, place.y, place.z)
            ? Transform.LocalPosition
            : worldPoint;

    public void SetVisible(bool visible)
    {
        wasVisible = visible;
        if (visibleStatusHandler != null)
        {
            Guard.Tell(visibleStatusHandler, visible);
            return;
        }
        foreach (Transform child in Transform)
            child.SceneObject.SetActive(visible);
    }

    protected override void OnStart()
    {
        if (target.IsAlive())
            UpdateOnce(false);
        else if (destroyWithTarget)
            SceneObject.Destroy();
        else
            Enabled = false;
    }

    protected override void OnLateFrame()
    {
        if (enableUpdate)
            UpdateOnce(false);
    }

    /// <summary>Rounds the position to whole units, which keeps letters and edges sharp.</summary>
    private void UpdatePosition(Vector3 viewport)
    {
        Rect picture = uiCamera!.PixelRect;
        Vector3 pixel = new(
            picture.x + viewport.x * picture.width,
            picture.y + viewport.y * picture.height,
            viewport.z
        );
        Transform.Position = uiCamera.ScreenToWorld(pixel);
        Vector3 place = Transform.LocalPosition;
        Transform.LocalPosition = new(MathF.Round(place.x) + offset.x, MathF.Round(place.y) + offset.y, 0f);
    }
}
