namespace Engine;

/// <summary>A set of layers: one bit for each.</summary>
public record struct LayerMask(int value)
{
    public int value = value;

    public static readonly LayerMask All = new(-1);

    /// <summary>The mask of the named layers. Unknown names are ignored.</summary>
    public static LayerMask Of(params ReadOnlySpan<string> names)
    {
        int bits = 0;
        foreach (string name in names)
        {
            int layer = Layers.Find(name);
            if (layer >= 0)
                bits |= 1 << layer;
        }
        return new(bits);
    }

    public readonly bool Contains(int layer) => (value & 1 << layer) != 0;

    public static implicit operator int(LayerMask mask) => mask.value;

    public static implicit operator LayerMask(int value) => new(value);
}
