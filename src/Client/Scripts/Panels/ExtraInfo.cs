using Engine;

/// <summary>Any value that scripts keep with an object.</summary>
public class ExtraInfo : Component
{
    [NotData]
    public object? info { get; set; }

    protected override void OnDestroyed() => info = null;
}
