using Engine;

/// <summary>Finds the numbers of the attack boxes' layers.</summary>
public static class AttackBoxLayerToLayer
{
    private static readonly Dictionary<AttackBoxLayer, int> layers = [];

    public static int Get(AttackBoxLayer layer)
    {
        if (!layers.TryGetValue(layer, out int found))
            layers[layer] = found = Layers.Find($"{layer}");
        return found;
    }
}
