using Engine;

/// <summary>Keeps a widget where a point of the scene shows on the screen. Off the screen its children are hidden.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class UIFollowTarget : Component
{
    public delegate void OnVisibilityChange(bool visible);

    private bool? wasVisible;

    public Transform? target;

    // Those that show the target and this widget; found where none are given.
    public Camera? gameCamera;
    public Camera? uiCamera;

    public bool disableIfInvisible = true;

    /// <summary>Follows in every frame; otherwise only <see cref="UpdateOnce"/> does.</summary>
    public bool enableUpdate = true;

    /// <summary>Goes when it has no target at its start.</summary>
    public bool destroyWithTarget = true;

    /// <summary>The target keeps its offset from its parent, however that turns.</summary>
    public bool followInitDir = true;

    /// <summary>Takes the place of hiding the children.</summary>
    [NotData]
    public Action<bool>? visibleStatusHandler { get; set; }

    /// <summary>Hears whenever the widget appears or disappears.</summary>
    [NotData]
    public OnVisibilityChange? onChange { get; set; }

    /// <summary>How far from the point the widget is, in its own units.</summary>
    public Vector3 offset { get; set; }

    public bool isVisible => wasVisible == true;

    /// <param name="force">Places the widget even where the point is off the screen.</param>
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
        onChange?.Invoke(visible);
    }

    /// <summary>False where there is nothing to follow, or no camera to see it with.</summary>
    public bool CheckEnvironment()
    {
        if (!target.IsAlive())
            return false;
        gameCamera = gameCamera.OrNone() ?? World.Ui.FindCamera(target.SceneObject.Layer);
        uiCamera = uiCamera.OrNone() ?? World.Ui.FindUiCamera(SceneObject.Layer)?.Camera;
        return gameCamera != null && uiCamera != null;
    }

    /// <summary>The point that is followed; there has to be a target.</summary>
    public Vector3 GetNowTargetPos() =>
        followInitDir && target!.Parent is { } parent
            ? parent.Position + Vector3.Scale(target.LocalPosition, parent.LossyScale)
            : target!.Position;

    /// <summary>Where the widget belongs on the screen; zero without a target.</summary>
    public Vector3 CalcTargetPosition() => target.IsAlive() ? GetNowTargetPos() : Vector3.Zero;

    /// <summary>Moves the widget to a place on the screen, from (0, 0) to (1, 1). False without a camera for it.</summary>
    public bool UpdatePosition(float x, float y, float z)
    {
        if (uiCamera.OrNone() == null)
            return false;
        UpdatePosition(new(x, y, z));
        return true;
    }

    /// <summary>Moves the widget to where a point of the world shows, and says where that is.</summary>
    public Vector3 GetLocalPosition(Vector3 worldPoint) =>
        gameCamera.OrNone()?.WorldToViewport(worldPoint) is { } place && UpdatePosition(place.x, place.y, place.z)
            ? Transform.LocalPosition
            : worldPoint;

    public void SetVisible(bool visible)
    {
        wasVisible = visible;
        if (visibleStatusHandler != null)
        {
            visibleStatusHandler(visible);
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

    /// <summary>Whole units keep letters and edges sharp.</summary>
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
