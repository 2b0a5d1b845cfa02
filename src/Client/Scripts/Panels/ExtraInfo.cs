using Engine;

/// <summary>A value that scripts attach to an object.</summary>
public class ExtraInfo : Component
{
    [NotData]
    public object? info { get; set; }

    protected override void OnDestroyed() => info = null;
}
