using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>What the GPU holds of one mesh or texture.</summary>
internal abstract class GpuResource
{
    public int Version { get; set; } = -1;

    public abstract void Free(GL gl);
}

/// <summary>Tracks all uploaded resources and frees them when their source is destroyed or garbage-collected.</summary>
internal sealed class GpuStore(GL gl)
{
    private const int FramesBetweenSweeps = 60;

    private readonly List<(WeakReference<GraphicsResource> Source, GpuResource Resource)> entries = [];
    private readonly HashSet<GpuResource> own = [];
    private int frames;

    public int Count => entries.Count;

    /// <summary>The source's existing GPU resource, unless it is from another window, or a new one.</summary>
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
