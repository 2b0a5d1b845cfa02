using Engine;

/// <summary>The temporary render targets of one frame, released together so that none is forgotten.</summary>
internal sealed class BorrowedTargets(World world)
{
    private readonly List<RenderTarget> taken = [];

    /// <param name="divisor">The target's size is divided by this.</param>
    public RenderTarget Take(float width, float height, int divisor = 1, bool hasDepth = false)
    {
        divisor = Math.Max(1, divisor);
        RenderTarget target = world.Graphics.TakeTemporary(
            (int)width / divisor,
            (int)height / divisor,
            hasDepth,
            isHighRange: true
        );
        taken.Add(target);
        return target;
    }

    public void GiveBack()
    {
        foreach (RenderTarget target in taken)
            world.Graphics.ReleaseTemporary(target);
        taken.Clear();
    }
}
