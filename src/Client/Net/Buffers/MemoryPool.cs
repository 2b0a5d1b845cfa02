using System.Collections.Concurrent;
using Engine;

namespace Korlink.Common;

/// <summary>
/// A thread-safe pool of message buffers for all connections. Buffers that a thread allocates between
/// <see cref="BeginFrame"/> and <see cref="CollectFrame"/> are freed automatically.
/// </summary>
public sealed class MemoryPool
{
    /// <summary>The sizes of pooled buffers. Larger buffers aren't reused.</summary>
    public static readonly int[] MemorySizes = [32, 128, 256, 512, 1024];

    private const int FramesPerReport = 10;

    /// <summary>
    /// For debugging: buffers record the stack traces of their allocation and release, and the pool regularly logs how
    /// many it could reuse.
    /// </summary>
    public static bool debug;

    [ThreadStatic]
    private static Frames? framesOfThread;

    private readonly Stack<Bytes>[] free = [.. MemorySizes.Select(_ => new Stack<Bytes>())];

    // By size, the stack trace of the latest allocation that was too large for the pool.
    private readonly ConcurrentDictionary<int, string> missedStack = [];
    private int frameCount;
    private int poolMiss;
    private int poolReuse;

    /// <summary>The buffers of a thread's open frames, and the index at which each frame starts.</summary>
    private sealed record Frames(List<Bytes> Buffers, Stack<int> Starts);

    public static MemoryPool Instance { get; } = new();

    public Bytes Alloc(int sz)
    {
        if (sz == 0)
            return Bytes.Empty;
        int kind = 0;
        while (kind < MemorySizes.Length && MemorySizes[kind] < sz)
            kind++;
        Bytes buffer = kind < MemorySizes.Length ? Claim(kind) : Make(sz);
        buffer.Take(sz);
        if (kind == MemorySizes.Length && DescribeCaller() is { } caller)
            missedStack[sz] = caller;
        if (framesOfThread is { Starts.Count: > 0 } frames)
            frames.Buffers.Add(buffer);
        return buffer;
    }

    /// <summary>Does nothing with a buffer that is free already or wasn't made here.</summary>
    public void Free(Bytes b)
    {
        int kind = Array.IndexOf(MemorySizes, b.Capacity);
        if (!b.IsPooled || kind < 0)
            return;
        lock (free[kind])
        {
            if (b.IsFreed)
                return;
            b.SetFreed();
            free[kind].Push(b);
        }
    }

    public void BeginFrame()
    {
        framesOfThread ??= new([], []);
        framesOfThread.Starts.Push(framesOfThread.Buffers.Count);
    }

    /// <summary>Removes a buffer from the thread's innermost frame, so that the caller has to free it.</summary>
    public void LeakFromFrame(Bytes buf)
    {
        if (framesOfThread is not { Starts.Count: > 0 } frames)
            return;
        int index = frames.Buffers.LastIndexOf(buf);
        if (index >= frames.Starts.Peek())
            frames.Buffers.RemoveAt(index);
    }

    public void CollectFrame()
    {
        Frames frames = framesOfThread ?? throw new InvalidOperationException("This thread has no open frame");
        int start = frames.Starts.Pop();
        for (int i = start; i < frames.Buffers.Count; i++)
            Free(frames.Buffers[i]);
        frames.Buffers.RemoveRange(start, frames.Buffers.Count - start);
        if (debug && Interlocked.Increment(ref frameCount) % FramesPerReport == 1)
            Report();
    }

    internal static string? DescribeCaller() => debug ? Environment.StackTrace : null;

    private Bytes Claim(int kind)
    {
        lock (free[kind])
        {
            if (free[kind].TryPop(out Bytes? buffer))
            {
                Interlocked.Increment(ref poolReuse);
                return buffer;
            }
        }
        return Make(MemorySizes[kind]);
    }

    private Bytes Make(int capacity)
    {
        Interlocked.Increment(ref poolMiss);
        return Bytes.Make(capacity);
    }

    private void Report()
    {
        string missed = string.Concat(missedStack.Select(missed => $"{missed.Key} from {missed.Value}\n"));
        Log.Info($"[Korlink][MemPool] {poolMiss} poolMiss, {poolReuse} reuse.\nmissed size:{missed}");
    }
}
