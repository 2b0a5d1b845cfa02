/*
 * Saves the world's sun on enabling, puts its own in place and writes the saved one back on
 * disabling. Changes to the fields meanwhile only show after the next enabling.
 */
using Engine;

/// <summary>Sets a scene's sun while its object is active, then restores the previous one.</summary>
public class SunLight : Component
{
    private (Vector3 Direction, Color Color, float Intensity) before;

    public Vector3 direction = Vector3.Down;
    public Color color = Color.White;
    public float intensity = 1f;

    protected override void OnEnabled()
    {
        RenderSettings picture = World.RenderSettings;
        // Overlapping suns must go off in reverse order, or the later one brings back the sun of
        // the earlier.
        before = (picture.SunDirection, picture.SunColor, picture.SunIntensity);
        Shine((direction, color, intensity));
    }

    protected override void OnDisabled() => Shine(before);

    private void Shine((Vector3 Direction, Color Color, float Intensity) sun)
    {
        RenderSettings picture = World.RenderSettings;
        (picture.SunDirection, picture.SunColor, picture.SunIntensity) = sun;
    }
}
