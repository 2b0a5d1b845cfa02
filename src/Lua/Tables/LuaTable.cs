using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Lua;

/// <summary>
/// A script's table: keys 1 to n in an array, all others in a hash part that remembers the order in which they came.
/// A walk over it therefore goes the same way in every process.
/// </summary>
public sealed partial class LuaTable
{
    private struct Node
    {
        public LuaValue Key;
        public LuaValue Value;

        /// <summary>The first node whose key hashes to this node's place; counted from 1, 0 for none.</summary>
        public int First;

        /// <summary>The next node with the same hash place; counted from 1, 0 for none.</summary>
        public int Next;
    }

    /// <summary>
    /// A lookup that passes more nodes than this is charged to the script. It must not happen by chance, since hashes
    /// of objects differ between processes.
    /// </summary>
    private const int CommonMisses = 32;

    private static readonly Node[] NoNodes = new Node[1];
    private static readonly LuaValue[] NilSlot = new LuaValue[1];
    private static readonly LuaString ModeKey = LuaString.FromText("__mode");

    /// <summary>What a table gives for a key that it hasn't.</summary>
    internal static ref readonly LuaValue Nil => ref NilSlot[0];

    /// <summary>The values of the keys 1 to n. Writes that make or fill a gap must go through <see cref="SetSlot"/>.</summary>
    internal LuaValue[] Slots = [];

    /// <summary>How many slots are filled, if those are the first ones; -1 once there was a gap.</summary>
    private int filled;

    private Node[] nodes = NoNodes;
    private int nodeCount;

    /// <summary>How many nodes may be used before the parts are sized anew; 0 or a power of two.</summary>
    private int nodeLimit;

    private LuaTable? metatable;
    private WeakEntries? weak;

    public LuaTable(int arraySize = 0, int fieldCount = 0)
    {
        if (arraySize > 0)
        {
            LuaState.Reserve((long)arraySize * Unsafe.SizeOf<LuaValue>());
            Slots = new LuaValue[arraySize];
        }
        if (fieldCount > 0)
        {
            nodeLimit = (int)BitOperations.RoundUpToPowerOf2((uint)fieldCount);
            LuaState.Reserve((long)nodeLimit * Unsafe.SizeOf<Node>());
            nodes = new Node[nodeLimit];
        }
    }

    public LuaTable? Metatable
    {
        get => metatable;
        set
        {
            metatable = value;
            if (value != null && value[ModeKey].AsString is { } mode)
                BecomeWeak(keys: mode.Bytes.Contains('k'), values: mode.Bytes.Contains('v'));
        }
    }

    /// <summary>Reads and writes without asking the metatable. Nil removes a key.</summary>
    public LuaValue this[LuaValue key]
    {
        get => Get(key);
        set => Set(key, value);
    }

    public LuaValue this[string key]
    {
        get => GetString(LuaString.FromText(key));
        set => Set(LuaString.FromText(key), value);
    }

    public LuaValue this[int key]
    {
        get => GetInteger(key);
        set => SetInteger(key, value);
    }

    /// <summary>The border that scripts see as <c>#table</c>, also in its choice where there are gaps.</summary>
    public int Length
    {
        get
        {
            if ((uint)filled < (uint)Slots.Length)
                return filled;
            if (weak != null)
                return weak.Entries.Length;
            if (Slots.Length > 0 && Slots[^1].Content == null)
                return BorderBetween(0, Slots.Length);
            return nodeLimit == 0 ? Slots.Length : BorderInNodes();
        }
    }

    /// <summary>Stores a value behind the last one.</summary>
    public void Append(LuaValue value) => SetInteger(Length + 1, value);

    /// <summary>All keys and values, in order. Existing keys may be changed or removed meanwhile.</summary>
    public IEnumerable<(LuaValue Key, LuaValue Value)> Entries
    {
        get
        {
            int position = 0;
            LuaValue key = default;
            LuaValue value = default;
            while (Next(ref position, ref key, ref value))
                yield return (key, value);
        }
    }

    internal ref readonly LuaValue Get(scoped in LuaValue key)
    {
        if (key.Content is LuaString text)
            return ref GetString(text);
        if (key.Content == LuaValue.NumberMarker)
        {
            int index = double.ConvertToIntegerNative<int>(key.Number);
            if ((uint)(index - 1) < (uint)Slots.Length && index == key.Number)
                return ref Slots[index - 1];
        }
        return ref GetNode(key);
    }

    internal ref readonly LuaValue GetInteger(int key)
    {
        if ((uint)(key - 1) < (uint)Slots.Length)
            return ref Slots[key - 1];
        return ref GetNode(new LuaValue((double)key));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal ref readonly LuaValue GetString(LuaString key)
    {
        ref Node found = ref FindString(key);
        if (!Unsafe.IsNullRef(ref found))
            return ref found.Value;
        return ref weak == null ? ref NilSlot[0] : ref weak.Get(key);
    }

    /// <summary>Stores over a string key that has a value already; false where there is none.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal bool TryReplace(LuaString key, in LuaValue value)
    {
        ref Node found = ref FindString(key);
        if (Unsafe.IsNullRef(ref found) || found.Value.Content == null)
            return false;
        found.Value = value;
        return true;
    }

    internal void Set(in LuaValue key, in LuaValue value)
    {
        if (key.Content == LuaValue.NumberMarker)
        {
            int index = double.ConvertToIntegerNative<int>(key.Number);
            if ((uint)(index - 1) < (uint)Slots.Length && index == key.Number)
            {
                SetSlot(index - 1, value);
                return;
            }
            if (double.IsNaN(key.Number))
                throw LuaException.ByOperator("table index is NaN");
        }
        else if (key.Content == null)
        {
            throw LuaException.ByOperator("table index is nil");
        }
        SetNode(key, value);
    }

    internal void SetInteger(int key, in LuaValue value)
    {
        if ((uint)(key - 1) < (uint)Slots.Length)
            SetSlot(key - 1, value);
        else
            SetNode(new LuaValue((double)key), value);
    }

    internal void SetSlot(int index, in LuaValue value)
    {
        ref LuaValue slot = ref Slots[index];
        bool wasFilled = slot.Content != null;
        bool isFilled = value.Content != null;
        slot = value;
        if (wasFilled == isFilled || filled < 0)
            return;
        if (isFilled && index == filled)
            filled++;
        else if (wasFilled && index == filled - 1)
            filled--;
        else
            filled = -1;
    }

    /// <summary>Copies items to other places one or more keys away, as <c>table.insert</c> and <c>remove</c> do.</summary>
    internal void MoveItems(int from, int to, int count)
    {
        if (count > 0 && from > 0 && to > 0 && Math.Max(from, to) + count - 1 <= filled)
        {
            Slots.AsSpan(from - 1, count).CopyTo(Slots.AsSpan(to - 1));
            return;
        }
        for (int i = 0; i < count; i++)
        {
            int offset = to > from ? count - 1 - i : i;
            SetInteger(to + offset, GetInteger(from + offset));
        }
    }

    /// <summary>
    /// Stores the next items of a table constructor. The array gets exactly as many slots as there are items, nils
    /// included, which is why <c>#{1, nil, 3}</c> is 3.
    /// </summary>
    internal void SetItems(int start, ReadOnlySpan<LuaValue> items)
    {
        if (weak == null && Slots.Length < start + items.Length)
            Rebuild(start + items.Length, nodeLimit);
        for (int i = 0; i < items.Length; i++)
            SetInteger(start + i + 1, items[i]);
    }

    /// <summary>A copy with copies of all tables in it; for tables of constants.</summary>
    internal LuaTable Copy()
    {
        var copy = new LuaTable
        {
            Slots = Slots.Length == 0 ? Slots : (LuaValue[])Slots.Clone(),
            filled = filled,
            nodes = nodes == NoNodes ? nodes : (Node[])nodes.Clone(),
            nodeCount = nodeCount,
            nodeLimit = nodeLimit,
        };
        foreach (ref LuaValue slot in copy.Slots.AsSpan())
            CopyInner(ref slot);
        foreach (ref Node node in copy.nodes.AsSpan(0, nodeCount))
            CopyInner(ref node.Value);
        return copy;

        static void CopyInner(ref LuaValue value)
        {
            if (value.Content is LuaTable inner)
                value = inner.Copy();
        }
    }

    /// <summary>
    /// Moves on to the next entry; <paramref name="position"/> is 0 at first and means nothing to the caller.
    /// </summary>
    public bool Next(ref int position, ref LuaValue key, ref LuaValue value)
    {
        if (weak != null)
            return weak.Next(ref position, ref key, ref value);
        int start = position;
        var slots = Slots;
        while ((uint)position < (uint)slots.Length)
        {
            ref LuaValue slot = ref slots[position++];
            if (slot.Content == null)
                continue;
            key = new LuaValue((double)position);
            value = slot;
            ChargeForGap(position - start);
            return true;
        }
        for (int index = position - slots.Length; index < nodeCount; index++)
        {
            ref Node node = ref nodes[index];
            if (node.Value.Content == null)
                continue;
            position = slots.Length + index + 1;
            key = node.Key;
            value = node.Value;
            ChargeForGap(position - start);
            return true;
        }
        ChargeForGap(slots.Length + nodeCount - start);
        return false;
    }

    private static void ChargeForGap(int length)
    {
        const int LongGap = 64;
        if (length > LongGap)
            LuaState.Charge(length >> 2);
    }

    /// <summary>The position behind a key, for <see cref="Next"/>; -1 for a key that the table doesn't know.</summary>
    internal int PositionAfter(in LuaValue key)
    {
        if (key.Content == null)
            return 0;
        if (weak != null)
            return weak.PositionAfter(key);
        if (key.Content == LuaValue.NumberMarker)
        {
            int index = double.ConvertToIntegerNative<int>(key.Number);
            if ((uint)(index - 1) < (uint)Slots.Length && index == key.Number)
                return index;
        }
        int node = FindNode(key);
        return node == 0 ? -1 : Slots.Length + node;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ref Node FindString(LuaString key)
    {
        var nodes = this.nodes;
        ref Node start = ref MemoryMarshal.GetArrayDataReference(nodes);
        int index = Unsafe.Add(ref start, key.Hash & (nodes.Length - 1)).First;
        while (index != 0)
        {
            ref Node node = ref Unsafe.Add(ref start, index - 1);
            if (node.Key.Content == key || (node.Key.Content is LuaString other && other.Equals(key)))
                return ref node;
            index = node.Next;
        }
        return ref Unsafe.NullRef<Node>();
    }

    private ref readonly LuaValue GetNode(scoped in LuaValue key)
    {
        int index = FindNode(key);
        if (index != 0)
            return ref nodes[index - 1].Value;
        return ref weak == null ? ref NilSlot[0] : ref weak.Get(key);
    }

    /// <summary>The number of a key's node, counted from 1; 0 for none.</summary>
    private int FindNode(in LuaValue key)
    {
        int index = nodes[key.GetHashCode() & (nodes.Length - 1)].First;
        int misses = 0;
        while (index != 0 && !LuaValue.RawEquals(nodes[index - 1].Key, key))
        {
            index = nodes[index - 1].Next;
            misses++;
        }
        if (misses > CommonMisses)
            LuaState.Charge(misses);
        return index;
    }

    private int BorderBetween(int present, int absent)
    {
        while (absent - present > 1)
        {
            int middle = (int)(((uint)present + (uint)absent) / 2);
            if (GetInteger(middle).Content == null)
                absent = middle;
            else
                present = middle;
        }
        return present;
    }

    private int BorderInNodes()
    {
        int present = Slots.Length;
        int absent = present + 1;
        while (GetInteger(absent).Content != null)
        {
            present = absent;
            if (absent > int.MaxValue / 2)
                return present;
            absent *= 2;
        }
        return BorderBetween(present, absent);
    }
}
