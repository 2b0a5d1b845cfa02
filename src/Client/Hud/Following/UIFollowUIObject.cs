using Engine;

/// <summary>Keeps an effect below a widget.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class UIFollowUIObject : Component, ISpawnListener
{
    [NotData]
    public SceneObject? uiObject { get; set; }

    /// <summary>Where the effect moves.</summary>
    [NotData]
    public Plane fxPlane { get; set; }

    void ISpawnListener.OnSpawned(SpawnPool pool) { }

    /// <summary>In its next life the effect may belong to a fight.</summary>
    void ISpawnListener.OnDespawned(SpawnPool pool) => uiObject = null;

    protected override void OnLateFrame()
    {
        if (uiObject.IsAlive() && UIUtils.TryGetFXPos(SceneObject, fxPlane, uiObject, out Vector3 place))
            Transform.Position = place;
    }
}
