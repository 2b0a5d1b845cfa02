/// <summary>When an attack shakes the camera.</summary>
public enum CameraShakeMode
{
    None,
    ShakeOnStart,
    ShakeOnSuccess,
    ShakeOnHitBlock,
    ShakeOnHitSelf,
}

public enum CameraShakeIntensity
{
    Normal,
    Weak,
    Strong,
    HitBlock,
}
