using Engine;

/// <summary>The layers that attack boxes lie on.</summary>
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
