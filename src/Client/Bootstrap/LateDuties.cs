using Engine;

namespace Korvane;

/// <summary>
/// Runs when all objects have moved: first effects follow their owners, then the camera moves. Names above heads and
/// particles are updated after that.
/// </summary>
[FrameOrder(FrameOrder.Camera)]
public class LateDuties : Component
{
    /// <summary>Creates the controller of the camera, which then listens for the player.</summary>
    protected override void OnCreated() => GameMainCamera.Instance.SetGameMainCamera(null);

    protected override void OnLateFrame()
    {
        FXManager.Instance.Update();
        GameMainCamera.Instance.LateUpdate();
    }
}
