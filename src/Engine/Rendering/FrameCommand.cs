namespace Engine;

public enum FrameCommandKind
{
    /// <summary>Draws what a camera sees into the target.</summary>
    Draw,

    /// <summary>Draws the source over the whole target, through a shader if there is one.</summary>
    Blit,

    /// <summary>Clears the target and copies the source's depth into it.</summary>
    CopyDepth,

    /// <summary>Adds glow to an HDR picture and maps its colours to the screen's range.</summary>
    Develop,
}

/// <summary>A drawing command of this frame. The back end executes them in order.</summary>
public readonly record struct FrameCommand(FrameCommandKind Kind, Texture? Source, RenderTarget? Target)
{
    public CameraView? View { get; init; }

    /// <summary>The part of the target to fill, in pixels from the lower left.</summary>
    public Rect Area { get; init; }

    public Shader? Shader { get; init; }

    /// <summary>The material's values at the moment of the call.</summary>
    public ShaderValues? Values { get; init; }

    /// <summary>An image effect has added a glow already, so developing adds none.</summary>
    public bool HasGlow { get; init; }

    /// <summary>The index of the shader's pass.</summary>
    public int Pass { get; init; }
}
