namespace Engine;

/// <summary>Orientations of a device, which can be combined into a set of allowed ones.</summary>
[Flags]
public enum ScreenOrientation
{
    Portrait = 1,
    PortraitUpsideDown = 2,

    /// <summary>Turned to the left from upright.</summary>
    LandscapeLeft = 4,
    LandscapeRight = 8,

    AnyPortrait = Portrait | PortraitUpsideDown,
    AnyLandscape = LandscapeLeft | LandscapeRight,
}
