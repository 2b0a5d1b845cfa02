using Engine;

/// <summary>The part of the ground over which the camera may move.</summary>
public class CameraBonus : Component
{
    public Vector3 leftUpCorner;
    public Vector3 leftDownCorner;
    public Vector3 rightDownCorner;
    public Vector3 rightUpCorner;
    public float yMin = 15f;
    public float yMax = 60f;

    /// <summary>The corners on the ground, clockwise from the upper left. They can move with the camera.</summary>
    [NotData]
    public Vector3[] bonuCorners { get; set; } = new Vector3[4];

    public void ResetBonus() =>
        bonuCorners = [
            leftUpCorner.ClearY(),
            rightUpCorner.ClearY(),
            rightDownCorner.ClearY(),
            leftDownCorner.ClearY(),
        ];

    protected override void OnEnabled() => ResetBonus();
}
