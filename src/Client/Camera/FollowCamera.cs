using Engine;

/// <summary>
/// Follows its target smoothly, at the offset from its <see cref="CameraPositioner"/> or the one set in the scene.
/// </summary>
[FrameOrder(FrameOrder.Camera)]
public class FollowCamera : Component
{
    private Vector3 offset;
    private Vector3 velocity;

    public SceneObject? target;

    /// <summary>Roughly how long the camera takes to catch up, in seconds.</summary>
    public float smoothTime = 0.18f;

    /// <summary>The radius around the target in which shaders clear the view, in units; 0 clears nothing.</summary>
    public float room = 1f;

    /// <summary>Moves the camera aside; it returns by itself.</summary>
    public void Push(Vector3 way) => Transform.Position += way;

    protected override void OnStart()
    {
        if (!target.IsAlive())
            return;
        if (GetComponent<CameraPositioner>() is { } positioner)
        {
            positioner.CalcFinal(positioner.initDis);
            Transform.SetPose(target.Transform.Position + positioner.localPosition, positioner.localRotation);
        }
        offset = Transform.Position - target.Transform.Position;
    }

    protected override void OnLateFrame()
    {
        if (!target.IsAlive())
            return;
        Vector3 watched = target.Transform.Position;
        Transform.Position = Vector3.SmoothDamp(
            Transform.Position,
            watched + offset,
            ref velocity,
            smoothTime,
            World.Clock.Delta
        );
        WatchedPlace.Set(World, watched, room);
    }

    protected override void OnDisabled() => WatchedPlace.Clear(World);
}
