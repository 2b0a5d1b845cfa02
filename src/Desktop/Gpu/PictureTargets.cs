using Engine;

namespace Desktop;

/// <summary>The temporary targets of the full-screen passes, for pictures of one size.</summary>
internal sealed class PictureTargets
{
    /// <summary>The number of smaller and smaller copies used for the glow.</summary>
    public const int GlowLevels = 3;

    public PictureTargets(int width, int height)
    {
        (Width, Height) = (width, height);
        Developed = new("Developed", width, height) { HasDepth = false };
        for (int level = 0; level < GlowLevels; level++)
        {
            int shrink = 4 << level;
            Glow[level] = new("Glow", Math.Max(1, width / shrink), Math.Max(1, height / shrink))
            {
                IsHighRange = true,
                HasDepth = false,
            };
        }
    }

    public int Width { get; }
    public int Height { get; }
    public int LastUse { get; set; }
    public RenderTarget[] Glow { get; } = new RenderTarget[GlowLevels];
    public RenderTarget Developed { get; }

    public void Destroy()
    {
        Developed.Destroy();
        foreach (RenderTarget target in Glow)
            target.Destroy();
    }
}
