namespace Engine;

/// <summary>The ways to hold a device; together they say which ones a picture may follow.</summary>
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
