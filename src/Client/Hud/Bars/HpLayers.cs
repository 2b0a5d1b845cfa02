/// <summary>
/// Splits many HP into several layers of a bar: the values of the top layer and the number of layers below it. A full
/// layer stays on top until its last point is lost.
/// </summary>
public readonly record struct HpLayers(int Current, int Maximum, int Below)
{
    /// <param name="layerSize">0 for a single layer.</param>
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
