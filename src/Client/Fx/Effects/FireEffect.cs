using Engine;

/// <summary>Makes its object flicker with a random scale and rotation in each frame.</summary>
public class FireEffect : Component
{
    public float localScaleRandomMin = 0.2f;
    public float localScaleRandomMax = 1.5f;

    // Degrees, about the z axis.
    public float localEulerAnglesRandomMin;
    public float localEulerAnglesRandomMax = 120f;

    protected override void OnFrame()
    {
        Transform.LocalScale = Vector3.One * Draw(localScaleRandomMin, localScaleRandomMax);
        Transform.LocalEulerAngles = Transform.LocalEulerAngles with
        {
            z = Draw(localEulerAnglesRandomMin, localEulerAnglesRandomMax),
        };
    }

    private static float Draw(float min, float max) => Mathf.Lerp(min, max, Random.Shared.NextSingle());
}
