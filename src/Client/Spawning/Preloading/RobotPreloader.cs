/// <summary>Prepares what robots need of their own, which is nothing.</summary>
public sealed class RobotPreloader(HashSet<int> robotIDs) : Preloader<int>(robotIDs, PoolKey.CREATURE)
{
    protected override void Preload(int element, Action cb) => cb();
}
