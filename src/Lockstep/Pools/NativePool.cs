using Lockstep.Logging;

namespace Lockstep.Util;

/// <summary>Native blocks of one size. A recording pool knows those in use too and frees them with the others.</summary>
public class NativePool(int typeSize, bool isAutoPtr)
{
    private readonly Stack<nint> _allPtrs = new();
    private readonly List<nint> _autoRefPtrs = [];

    /// <summary>How many bytes wait for use.</summary>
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

    /// <summary>Whether the pool records is settled by the first who asks for it.</summary>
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
