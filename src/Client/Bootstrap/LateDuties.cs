using Engine;

namespace Korvane;

/// <summary>
/// Once all have moved: effects follow whom they belong to, then the camera does. Names above heads and particles come after
/// it.
/// </summary>
[FrameOrder(FrameOrder.Camera)]
public class LateDuties : Component
{
    /// <summary>From now on the camera hears who plays here.</summary>
    protected override void OnCreated() => GameMainCamera.Instance.SetGameMainCamera(null);

    protected override void OnLateFrame()
    {
        FXManager.Instance.Update();
        GameMainCamera.Instance.LateUpdate();
    }
}
