/// <summary>
/// Many HP as several bars that lie over each other: what the top one shows, and how many there are. A full bar stays the
/// top one until its last point is gone.
/// </summary>
public readonly record struct HpLayers(int Current, int Maximum, int Below)
{
    /// <param name="layerSize">0 for a single bar.</param>
    public static HpLayers Of(int hp, int maxHP, int layerSize)
    {
        if (layerSize < 1)
            return new(hp, maxHP, 0);
        if (hp <= layerSize)
            return new(hp, Math.Min(maxHP, layerSize), 0);
        int below = (hp - 1) / layerSize;
        int belowTop = (maxHP - 1) / layerSize;
        return new(hp - below * layerSize, below == belowTop ? maxHP - belowTop * layerSize : layerSize, below);
    }
}
