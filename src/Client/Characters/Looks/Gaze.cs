using Engine;

/// <summary>Turns the head of the figure above it towards whatever enters its trigger.</summary>
public class Gaze : Component, ITriggerListener
{
    /// <summary>Degrees to either side. Beyond them the head turns back to the front.</summary>
    private const float Widest = 80f;
    private const float Quickness = 7f;

    private Transform head = null!;
    private Transform? guest;
    private Vector3 look = Vector3.Forward;

    public void OnTriggerEnter(Collider other) => guest = other.Transform;

    public void OnTriggerExit(Collider other) => guest = null;

    protected override void OnStart() => head = Transform.Parent!.SceneObject.FindDescendant("Head")!.Transform;

    /// <summary>Runs late in the frame, after the animation has posed the figure.</summary>
    protected override void OnLateFrame()
    {
        Vector3 wanted = Vector3.Forward;
        if (guest.IsAlive())
        {
            Vector3 way = Transform.InverseTransformDirection(guest.Position - Transform.Position).Normalized;
            if (Vector3.Angle(way, Vector3.Forward) < Widest)
                wanted = way;
        }
        look = Vector3.Lerp(look, wanted, Quickness * World.Clock.Delta);
        Quaternion turn = Quaternion.FromTo(Vector3.Forward, look);
        head.Rotation = Transform.Rotation * turn * Transform.Rotation.Inverse * head.Rotation;
    }
}
