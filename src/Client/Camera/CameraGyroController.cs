using Engine;

/// <summary>Rotates the camera slightly with the device's gyroscope.</summary>
public class CameraGyroController : Component
{
    // Degrees. MaxOffsetX limits only the upward tilt; MaxOffsetY limits all other directions.
    private const float MaxOffsetX = 3f;
    private const float MaxOffsetY = 4f;

    /// <summary>Degrees per frame for each radian per second.</summary>
    private const float RateFactor = 0.3f;

    private const float SmoothTime = 0.1f;

    private Vector3 originRot;
    private Vector3 rot;
    private float velX;
    private float velY;

    protected override void OnCreated() => originRot = Transform.LocalEulerAngles;

    protected override void OnEnabled()
    {
        Transform.LocalEulerAngles = rot = originRot;
        World.Input.MeasuresRotation = true;
    }

    protected override void OnFrame()
    {
        Vector3 rate = World.Input.RotationRate;
        rot.x = Turn(rot.x, rate.x, originRot.x - MaxOffsetX, originRot.x + MaxOffsetY, ref velX);
        rot.y = Turn(rot.y, rate.y, originRot.y - MaxOffsetY, originRot.y + MaxOffsetY, ref velY);
        Transform.LocalEulerAngles = rot;
    }

    private float Turn(float angle, float rate, float min, float max, ref float velocity)
    {
        float target = MathF.Max(min, MathF.Min(angle - rate * RateFactor, max));
        return Mathf.SmoothDamp(angle, target, ref velocity, SmoothTime, World.Clock.Delta);
    }
}
