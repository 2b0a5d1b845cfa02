namespace Engine;

public sealed partial class Graphics
{
    private const int FramesToKeepIdle = 60;

    private readonly List<(RenderTarget Target, int Since)> idleTargets = [];
    private readonly List<ShaderValues> blitValues = [];
    private int blitCount;

    /// <summary>Samples per pixel for antialiasing; 1 for none.</summary>
    public int Samples { get; set; } = 4;

    /// <summary>False turns off all shadows to save time, whatever the scene's settings.</summary>
    public bool AllowsShadows { get; set; } = true;

    internal bool HasShadows => AllowsShadows && world.RenderSettings.Shadows;

    /// <summary>Temporary targets not released yet; for tests of leaks.</summary>
    public int TemporariesInUse { get; private set; }

    /// <summary>Reads a picture's pixels; set by the back end.</summary>
    public Func<RenderTarget?, byte[]>? Reader { get; set; }

    /// <summary>Draws a picture over all of a target (null: the screen), through a material if there is one.</summary>
    public void Blit(Texture source, RenderTarget? target, Material? material = null, int pass = 0)
    {
        commands.Add(
            new(FrameCommandKind.Blit, source, target)
            {
                Area = InWindow(
                    target,
                    new(0f, 0f, target?.Width ?? world.Screen.Width, target?.Height ?? world.Screen.Height)
                ),
                Shader = material.OrNone()?.Shader,
                Values = material.IsAlive() ? Keep(material.Values) : null,
                Pass = pass,
            }
        );
    }

    /// <summary>
    /// Clears a target and gives it the picture's depth, so that a camera without clearing draws there only what isn't
    /// hidden in the picture. Nothing is hidden if the picture has no depth buffer or is multisampled.
    /// </summary>
    public void CopyDepth(RenderTarget picture, RenderTarget target) =>
        commands.Add(new(FrameCommandKind.CopyDepth, picture, target));

    /// <summary>A target from the store, for <see cref="ReleaseTemporary"/> after its last use in this frame.</summary>
    public RenderTarget TakeTemporary(
        int width,
        int height,
        bool hasDepth = true,
        bool isHighRange = false,
        int samples = 1,
        TextureFilter filter = TextureFilter.Bilinear
    )
    {
        TemporariesInUse++;
        width = System.Math.Max(1, width);
        height = System.Math.Max(1, height);
        for (int i = 0; i < idleTargets.Count; i++)
        {
            RenderTarget idle = idleTargets[i].Target;
            if (idle.HasDepth != hasDepth || idle.IsHighRange != isHighRange || idle.Samples != samples)
                continue;
            if (idle.Width != width || idle.Height != height)
                continue;
            idleTargets.RemoveAt(i);
            idle.Filter = filter;
            return idle;
        }
        return new("Temporary", width, height)
        {
            HasDepth = hasDepth,
            IsHighRange = isHighRange,
            Samples = samples,
            Filter = filter,
        };
    }

    public void ReleaseTemporary(RenderTarget? target)
    {
        if (!target.IsAlive())
            return;
        TemporariesInUse--;
        idleTargets.Add((target, world.Clock.FrameCount));
    }

    /// <summary>The pixels of a target or the screen (null): red, green, blue, alpha, from the top row down. Black without a back end.</summary>
    public byte[] ReadPixels(RenderTarget? target) =>
        Reader?.Invoke(target)
        ?? new byte[(target?.Width ?? world.Screen.Width) * (target?.Height ?? world.Screen.Height) * 4];

    private void ForgetIdleTargets()
    {
        for (int i = idleTargets.Count - 1; i >= 0; i--)
        {
            (RenderTarget target, int since) = idleTargets[i];
            if (world.Clock.FrameCount - since <= FramesToKeepIdle)
                continue;
            target.Destroy();
            idleTargets.RemoveAt(i);
        }
    }

    /// <summary>Copies the values for this frame, since the material may change before the back end draws.</summary>
    private ShaderValues Keep(ShaderValues values)
    {
        if (blitCount == blitValues.Count)
            blitValues.Add(new());
        ShaderValues kept = blitValues[blitCount++];
        kept.CopyFrom(values);
        return kept;
    }
}
