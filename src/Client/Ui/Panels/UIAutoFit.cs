using Engine;

/// <summary>
/// Fits a panel to the device's screen: its child "Frame" keeps clear of notches and round corners, and a wide screen gives
/// it more room.
/// </summary>
public class UIAutoFit : Component
{
    private const string Frame = "Frame";

    private bool fitted;
    private UiRoot? uiRoot;

    protected override void OnCreated()
    {
        uiRoot = GetComponent<UiRoot>();
        FitFrame();
        FitScale();
        SetOrientation();
    }

    /// <summary>Tries again until the configuration is loaded, since a panel may exist before it.</summary>
    protected override void OnFrame()
    {
        if (!fitted)
            FitFrame();
    }

    private void FitFrame()
    {
        if (!FrameFit.TryFind(World, out FrameFit? fit))
            return;
        fitted = true;
        if (fit == null || (float)World.Screen.Width / World.Screen.Height < fit.MinAspectRatio)
            return;
        if (SceneObject.FindChild(Frame)?.GetComponent<Widget>() is not { IsAnchored: true } frame)
            return;
        Move(frame.Anchors, frame.Anchors.Left, fit.Left);
        Move(frame.Anchors, frame.Anchors.Right, fit.Right);
        Move(frame.Anchors, frame.Anchors.Top, fit.Top);
        Move(frame.Anchors, frame.Anchors.Bottom, fit.Bottom);
        frame.UpdateAnchors();
    }

    /// <summary>Only sides that are anchored to the whole screen have to keep away from its edge.</summary>
    private static void Move(Anchors anchors, AnchorSide side, float offset)
    {
        if (anchors.TargetOf(side)?.GetComponent<Panel>() is { Clipping: PanelClipping.None })
            side.Relative += offset;
    }

    private void FitScale()
    {
        if (uiRoot == null)
            return;
        float shown = (float)World.Screen.Width * uiRoot.ManualHeight / World.Screen.Height;
        uiRoot.ManualWidth = Math.Max(uiRoot.ManualWidth, (int)MathF.Ceiling(shown));
    }

    private void SetOrientation()
    {
        switch (AppData.appDataInfo.orientation)
        {
            case "Landscape":
                if (uiRoot != null)
                    (uiRoot.ManualWidth, uiRoot.ManualHeight) = (1280, 720);
                World.Screen.Orientation = ScreenOrientation.AnyLandscape;
                break;
            case "Portrait":
                World.Screen.Orientation = ScreenOrientation.AnyPortrait;
                break;
        }
    }
}
