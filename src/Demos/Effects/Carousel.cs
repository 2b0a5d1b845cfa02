/*
 * Adds a turn about the Y axis each frame, scaled by the frame's duration so that the frame rate
 * doesn't change the speed.
 */
using Engine;

/// <summary>Rotates its object.</summary>
public class Carousel : Component
{
    public float degreesPerSecond = 90f;

    protected override void OnFrame() =>
        Transform.Rotation = Quaternion.Euler(new(0f, degreesPerSecond * World.Clock.Delta, 0f)) * Transform.Rotation;
}
