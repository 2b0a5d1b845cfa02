namespace Engine;

public enum FrameCommandKind
{
    /// <summary>Draws what a camera sees into the target.</summary>
    Draw,

    /// <summary>Draws the source over the whole target, through a shader if there is one.</summary>
    Blit,

    /// <summary>Empties the target, but for the depth of what the source shows.</summary>
    CopyDepth,

    /// <summary>Makes the source's bright colours glow, brings all into the screen's range and puts them on the target.</summary>
    Develop,
}

/// <summary>One thing to do for this frame's picture. The back end does them in order.</summary>
public readonly record struct FrameCommand(FrameCommandKind Kind, Texture? Source, RenderTarget? Target)
{
    public CameraView? View { get; init; }

    /// <summary>The part of the target to fill, in pixels from the lower left.</summary>
    public Rect Area { get; init; }

    public Shader? Shader { get; init; }

    /// <summary>The material's values at the moment of the call.</summary>
    public ShaderValues? Values { get; init; }

    /// <summary>Developing leaves the glow out, since the picture has one already.</summary>
    public bool HasGlow { get; init; }

    /// <summary>Which of its pictures the shader shall make.</summary>
    public int Pass { get; init; }
}
