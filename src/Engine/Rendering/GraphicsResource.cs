namespace Engine;

/// <summary>
/// Data of a picture that many share: a mesh, a texture, a shader, a material. The back end prepares it when it is first drawn
/// and again whenever <see cref="Version"/> grows, and forgets it when it is destroyed or nobody holds it any more.
/// </summary>
public abstract class GraphicsResource(string name) : EngineObject
{
    public string Name { get; set; } = name;

    public int Version { get; private set; }

    /// <summary>What the back end made of it; nobody else looks here.</summary>
    public object? Prepared { get; set; }

    /// <summary>Tells that the data changed in place.</summary>
    public virtual void Touch() => Version++;

    /// <summary>Absent from now on, for every holder.</summary>
    public void Destroy() => IsDestroyed = true;

    public override string ToString() => Name;
}
