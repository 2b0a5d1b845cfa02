/// <summary>Does nothing, since robots need no resources of their own.</summary>
public sealed class RobotPreloader(HashSet<int> robotIDs) : Preloader<int>(robotIDs, PoolKey.CREATURE)
{
    protected override void Preload(int element, Action cb) => cb();
}
