using Engine;

/// <summary>Keeps the distance to its target that the scene gave it, and comes along softly.</summary>
[FrameOrder(FrameOrder.Camera)]
public class FollowCamera : Component
{
    private Vector3 offset;
    private Vector3 velocity;

    public SceneObject? target;

    /// <summary>About how many seconds the camera stays behind.</summary>
    public float smoothTime = 0.18f;

    protected override void OnStart()
    {
        if (target.IsAlive())
            offset = Transform.Position - target.Transform.Position;
    }

    protected override void OnLateFrame()
    {
        if (!target.IsAlive())
            return;
        Vector3 place = target.Transform.Position + offset;
        Transform.Position = Vector3.SmoothDamp(Transform.Position, place, ref velocity, smoothTime, World.Clock.Delta);
    }
}
