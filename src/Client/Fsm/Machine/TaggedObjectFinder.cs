using Engine;

/// <summary>
/// Finds objects for the states and triggers that share it. This one finds nothing: those of other rooms override it.
/// </summary>
[Data]
public class TaggedObjectFinder
{
    /// <summary>When a finder may look again.</summary>
    public enum CachePoint
    {
        Created,
        StateChanged,
        EveryFrame,
    }

    /// <summary>Its owner keeps it, instead of sharing the one above.</summary>
    public bool useCustomTags;

    public virtual void CacheTransforms(CachePoint point) { }

    public virtual Transform[]? GetTransforms() => null;
}
