using Engine;

/// <summary>Fades what stands between the camera and whom it follows.</summary>
public class CameraOcclusionHandler : Component
{
    public Shader? shader;
    public Shader? characterShader;

    /// <summary>How much is left to see.</summary>
    public float destAlpha = 0.5f;
    public float smoothTime = 0.3f;
    public float heightOffset;

    public LayerMask handleLayer;

    [NotData]
    public Transform? target { get; set; }

    public void SetTarget(Transform? target) => this.target = target;
}
