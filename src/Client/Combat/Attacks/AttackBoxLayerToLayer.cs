using Engine;

/// <summary>The layers that attack boxes lie on.</summary>
public static class AttackBoxLayerToLayer
{
    public static int Get(AttackBoxLayer layer) => Layers.Find($"{layer}");
}
