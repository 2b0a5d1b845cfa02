using Engine;

/// <summary>Says how far the camera is off its place while it shakes.</summary>
public class CameraShaker : Component
{
    public CameraShakeArgs argsWeak = new(Vector3.One * 0.1f);
    public CameraShakeArgs argsNormal = new(Vector3.One * 0.2f);
    public CameraShakeArgs argsStrong = new(Vector3.One * 0.4f);
    public CameraShakeArgs argsHitBlock = new(Vector3.One * 0.4f);

    public Vector3 localPosition { get; private set; }
    public Vector3 localEulerAngles { get; private set; }
    public bool isShaking => false;

    public void Shake(CameraShakeIntensity intensity) { }
}
