using Engine;

/// <summary>Turns the lobby's camera while the player drags the scroll view.</summary>
public class LobbyCameraController : Component
{
    // Degrees.
    private const float LOBBY_CAMERA_INIT_ANGLE = 140f;
    private const float LOBBY_CAMERA_ANGLE_RANGE = 70f;

    public ScrollBar? lobbyUIScrollBar { get; set; }
    public ScrollView? lobbyUIScrollView { get; set; }

    protected override void OnFrame()
    {
        if (lobbyUIScrollView.OrNone() is not { IsDragging: true } || !lobbyUIScrollBar.IsAlive())
            return;
        float heading = LOBBY_CAMERA_INIT_ANGLE + lobbyUIScrollBar.Value * LOBBY_CAMERA_ANGLE_RANGE;
        Transform.EulerAngles = Transform.EulerAngles with { y = heading };
    }
}
