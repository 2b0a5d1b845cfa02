using Lockstep.Logging;

namespace Lockstep.Util;

/// <summary>A pool of native blocks of one size. A recording one also frees blocks still in use.</summary>
public class NativePool(int typeSize, bool isAutoPtr)
{
    private readonly Stack<nint> _allPtrs = new();
    private readonly List<nint> _autoRefPtrs = [];

    /// <summary>The size of all free blocks, in bytes.</summary>
    public int MemSize => typeSize * _allPtrs.Count;

    /// <summary>A free block, zeroed; 0 when there is none.</summary>
    public nint Get()
    {
        if (_allPtrs.TryPop(out nint ptr))
            NativeHelper.Zero(ptr, typeSize);
        return ptr;
    }

    public nint ForceGet()
    {
        nint ptr = Get();
        if (ptr != 0)
            return ptr;
        ptr = NativeHelper.AllocAndZero(typeSize);
        if (isAutoPtr)
            _autoRefPtrs.Add(ptr);
        return ptr;
    }

    public void Return(nint ptr)
    {
        if (ptr == 0)
            NativeHelper.NullPointer();
        if (_allPtrs.Contains(ptr))
            Debug.LogError("A native block was returned twice");
        else
            _allPtrs.Push(ptr);
    }

    public void Clear()
    {
        foreach (nint ptr in isAutoPtr ? _autoRefPtrs : (IEnumerable<nint>)_allPtrs)
            NativeHelper.Free(ptr);
        _autoRefPtrs.Clear();
        _allPtrs.Clear();
    }
}

/// <summary>One <see cref="NativePool"/> for each size of block.</summary>
public static class NativeFactory
{
    private static readonly Dictionary<int, NativePool> pools = [];

    public static long MemSize => pools.Values.Sum(pool => (long)pool.MemSize);

    /// <summary>Whether the pool records blocks in use is decided by the first call for a size.</summary>
    public static NativePool GetPool(int size, bool isAutoPtr)
    {
        if (!pools.TryGetValue(size, out NativePool? pool))
            pools.Add(size, pool = new(size, isAutoPtr));
        return pool;
    }

    public static void Clear()
    {
        foreach (NativePool pool in pools.Values)
            pool.Clear();
    }
}
