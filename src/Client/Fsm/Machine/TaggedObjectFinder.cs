using Engine;

/// <summary>Finds objects for the states and triggers that share it. This base finds nothing; subclasses may.</summary>
[Data]
public class TaggedObjectFinder
{
    /// <summary>When a finder may refresh its cached objects.</summary>
    public enum CachePoint
    {
        Created,
        StateChanged,
        EveryFrame,
    }

    /// <summary>The owner uses this finder instead of sharing that of its state or machine.</summary>
    public bool useCustomTags;

    public virtual void CacheTransforms(CachePoint point) { }

    public virtual Transform[]? GetTransforms() => null;
}
