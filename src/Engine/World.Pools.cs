namespace Engine;

public sealed partial class World
{
    /// <summary>Scene objects kept for reuse, by pool name.</summary>
    public SpawnPools Pools { get; } = new();
}
