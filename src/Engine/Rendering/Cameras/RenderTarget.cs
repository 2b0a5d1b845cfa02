namespace Engine;

/// <summary>A texture that cameras and blits draw into.</summary>
public sealed class RenderTarget(string name, int width, int height) : Texture(name, width, height)
{
    public bool HasDepth { get; init; } = true;

    /// <summary>Half floats, which keep colours brighter than 1.</summary>
    public bool IsHighRange { get; init; }

    /// <summary>Smooth edges: how many samples a pixel gets, 1 for none extra.</summary>
    public int Samples { get; init; } = 1;

    public void Resize(int width, int height)
    {
        if (width == Width && height == Height)
            return;
        SetSize(width, height);
        Touch();
    }
}
