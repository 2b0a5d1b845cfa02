namespace Engine;

/// <summary>
/// A mesh, texture, shader or material, which many objects may share. The back end uploads it when it is first drawn
/// and again when <see cref="Version"/> has changed, and frees it when it is destroyed or garbage-collected.
/// </summary>
public abstract class GraphicsResource(string name) : EngineObject
{
    public string Name { get; set; } = name;

    public int Version { get; private set; }

    /// <summary>The back end's data for this resource, such as GPU handles. Only the back end uses it.</summary>
    public object? Prepared { get; set; }

    /// <summary>Marks the data as changed, so that the back end uploads it again.</summary>
    public virtual void Touch() => Version++;

    /// <summary>Destroys the resource; references to it count as missing from then on.</summary>
    public void Destroy() => IsDestroyed = true;

    public override string ToString() => Name;
}
