namespace Engine;

public sealed partial class World
{
    /// <summary>The types that data may name.</summary>
    public TypeRegistry Types { get; } = new(typeof(World).Assembly);

    /// <summary>What the packs hold.</summary>
    public Assets Assets => field ??= new(this);

    /// <summary>Where templates lie: no search comes here, and nothing in it runs.</summary>
    internal Scene Templates => field ??= new(this, "Templates");
}
