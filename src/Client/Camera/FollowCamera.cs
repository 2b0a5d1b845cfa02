using Engine;

/// <summary>
/// Keeps its distance to its target, which a <see cref="CameraPositioner"/> says or the scene gave it, and comes along softly.
/// </summary>
[FrameOrder(FrameOrder.Camera)]
public class FollowCamera : Component
{
    private Vector3 offset;
    private Vector3 velocity;

    public SceneObject? target;

    /// <summary>About how many seconds the camera stays behind.</summary>
    public float smoothTime = 0.18f;

    /// <summary>Around the target, in units; 0 clears nothing.</summary>
    public float room = 1f;

    /// <summary>Knocks the camera aside; it returns by itself.</summary>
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
