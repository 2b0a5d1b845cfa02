using Engine;

/// <summary>A value that scripts attach to an object, to a pooled one for its present life.</summary>
public class ExtraInfo : Component
{
    [NotData]
    public object? info { get; set; }

    protected override void OnDestroyed() => info = null;
}
