/// <summary>Something that a character sent off, with a state machine of its own.</summary>
public class Projectile : GameplayObject
{
    /// <summary>Makes copies of those that its states will launch.</summary>
    public void PreloadStateProjectilePrefab() { }

    /// <summary>Adds the names of all effects that it may need.</summary>
    public void CollectPreloadFXInfos(HashSet<string> preloadFXInfos) { }
}
