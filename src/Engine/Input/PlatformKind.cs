namespace Engine;

/// <summary>The kind of device that the game believes to run on; some input is read on some kinds only.</summary>
public enum PlatformKind
{
    Android,
    IPhone,
    WindowsEditor,
    Other,
}
