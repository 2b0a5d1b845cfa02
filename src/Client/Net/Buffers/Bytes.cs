using Engine;

namespace Korlink.Common;

/// <summary>A buffer for a message. Its array may be longer than the valid bytes.</summary>
public sealed class Bytes
{
    public static readonly Bytes Empty = new([]);

    private byte[] items;
    private int size;
    private string? allocStack;
    private string? freeStack;

    private Bytes(byte[] data, bool isPooled = false)
    {
        items = data;
        size = data.Length;
        IsPooled = isPooled;
    }

    /// <summary>Wraps an array without copying it. The pool doesn't take it.</summary>
    public static Bytes Attach(byte[] data) => new(data);

    internal static Bytes Make(int capacity) => new(new byte[capacity], isPooled: true);

    internal bool IsPooled { get; }

    internal bool IsFreed { get; private set; }

    internal int Capacity => items.Length;

    public int Length
    {
        get => size;
        set
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)value, (uint)items.Length, nameof(Length));
            size = value;
        }
    }

    /// <summary>The valid bytes.</summary>
    public Span<byte> Span => Memory.Span;

    public Memory<byte> Memory
    {
        get
        {
            CheckState();
            return items.AsMemory(0, size);
        }
    }

    internal void Take(int length)
    {
        IsFreed = false;
        size = length;
        allocStack = MemoryPool.DescribeCaller();
    }

    internal void SetFreed()
    {
        CheckState();
        IsFreed = true;
        freeStack = MemoryPool.DescribeCaller();
    }

    /// <summary>Warns of the use of a freed buffer, which may hold another message by then.</summary>
    private void CheckState()
    {
        if (IsFreed)
            Log.Warning(
                $"[Korlink][MemPool]invalid state Freed, size:{size}\nAlloc stack:{allocStack}\nFreed stack:{freeStack}"
            );
    }
}
