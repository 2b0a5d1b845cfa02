using Engine;

/// <summary>What one picture needs on the way. All goes back together, so that nothing is forgotten or given back twice.</summary>
internal sealed class BorrowedTargets(World world)
{
    private readonly List<RenderTarget> taken = [];

    /// <param name="divisor">How often it goes into the size.</param>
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
