/*
 * Derives the camera's heading from the scroll bar's value in each frame of a drag; outside a drag
 * the bar can move without turning the camera.
 */
using Engine;

/// <summary>Turns the lobby's camera while the player drags the scroll view.</summary>
public class LobbyCameraController : Component
{
    // Degrees.
    private const float FirstAngle = 140f;
    private const float AngleRange = 70f;

    public ScrollBar? lobbyUIScrollBar { get; set; }
    public ScrollView? lobbyUIScrollView { get; set; }

    protected override void OnFrame()
    {
        if (lobbyUIScrollView.OrNone() is not { IsDragging: true } || !lobbyUIScrollBar.IsAlive())
            return;
        // A value of 0 gives 140, 0.5 gives 175.
        float heading = FirstAngle + lobbyUIScrollBar.Value * AngleRange;
        Transform.EulerAngles = Transform.EulerAngles with { y = heading };
    }
}
