using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>What the GPU holds of one mesh or texture.</summary>
internal abstract class GpuResource
{
    public int Version { get; set; } = -1;

    public abstract void Free(GL gl);
}

/// <summary>Remembers everything uploaded, to free it when its source is destroyed or nobody holds it any more.</summary>
internal sealed class GpuStore(GL gl)
{
    private const int FramesBetweenSweeps = 60;

    private readonly List<(WeakReference<GraphicsResource> Source, GpuResource Resource)> entries = [];
    private readonly HashSet<GpuResource> own = [];
    private int frames;

    public int Count => entries.Count;

    /// <summary>What was made of the source before, or a new one; from another window it doesn't count.</summary>
    public T Get<T>(GraphicsResource source)
        where T : GpuResource, new()
    {
        if (source.Prepared is T known && own.Contains(known))
            return known;
        var made = new T();
        source.Prepared = made;
        own.Add(made);
        entries.Add((new(source), made));
        return made;
    }

    public void EndFrame()
    {
        if (++frames % FramesBetweenSweeps == 0)
            entries.RemoveAll(FreeIfGone);
    }

    public void FreeAll()
    {
        foreach ((_, GpuResource resource) in entries)
            resource.Free(gl);
        entries.Clear();
        own.Clear();
    }

    private bool FreeIfGone((WeakReference<GraphicsResource> Source, GpuResource Resource) entry)
    {
        if (entry.Source.TryGetTarget(out GraphicsResource? source) && source.IsAlive())
            return false;
        entry.Resource.Free(gl);
        own.Remove(entry.Resource);
        return true;
    }
}
