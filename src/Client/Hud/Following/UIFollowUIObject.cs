using Engine;

/// <summary>Keeps an effect below a widget.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class UIFollowUIObject : Component
{
    [NotData]
    public SceneObject? uiObject { get; set; }

    /// <summary>Where the effect moves.</summary>
    [NotData]
    public Plane fxPlane { get; set; }

    protected override void OnLateFrame()
    {
        if (uiObject.IsAlive() && UIUtils.TryGetFXPos(SceneObject, fxPlane, uiObject, out Vector3 place))
            Transform.Position = place;
    }
}
