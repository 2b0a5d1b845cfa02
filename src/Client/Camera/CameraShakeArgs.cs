using Engine;

/// <summary>How far and for how long the camera shakes.</summary>
[Data]
public class CameraShakeArgs
{
    public float duration = 0.1f;
    public Vector3 positionExtents;

    /// <summary>Degrees.</summary>
    public Vector3 rotationExtents;

    public CameraShakeArgs() { }

    public CameraShakeArgs(Vector3 positionExtents) => this.positionExtents = positionExtents;
}
