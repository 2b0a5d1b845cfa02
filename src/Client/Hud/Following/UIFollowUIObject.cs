using Engine;

/// <summary>Keeps an effect in the scene at the screen position of a widget.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class UIFollowUIObject : Component, ISpawnListener
{
    [NotData]
    public SceneObject? uiObject { get; set; }

    /// <summary>The plane in which the effect moves.</summary>
    [NotData]
    public Plane fxPlane { get; set; }

    void ISpawnListener.OnSpawned(SpawnPool pool) { }

    /// <summary>Reset, since the pooled effect may next be used in a fight.</summary>
    void ISpawnListener.OnDespawned(SpawnPool? pool) => uiObject = null;

    protected override void OnLateFrame()
    {
        if (uiObject.IsAlive() && UIUtils.TryGetFXPos(SceneObject, fxPlane, uiObject, out Vector3 place))
            Transform.Position = place;
    }
}
