/*
 * Stores keys in the hash part and, when that is full, decides anew how large both parts should
 * be. SetNode overwrites or appends a node; at nodeLimit, MakeRoomFor counts the live entries,
 * chooses an array size and lets Rebuild move them if needed. Nodes lie in order of insertion and
 * are chained by positions counted from 1, with 0 for none. A value without content marks an empty
 * slot or dead node.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>
/// How a table divides its keys between array and hash part. Scripts can see the sizes, by <c>#</c> of a table with
/// gaps: they follow Lua 5.1 step by step.
/// </summary>
public sealed partial class LuaTable
{
    private const int LargestArrayBits = 26;

    /// <summary>The array size that a constructor with so many items reserves.</summary>
    internal static int ReservedSize(int items)
    {
        int exponent = 0;
        // Halving rounds up, so the result never falls short: 100 goes to 50, 25, 13, and 13 << 3
        // is 104. Below 16 the size is exact.
        while (items >= 16)
        {
            items = (items + 1) >> 1;
            exponent++;
        }
        return items << exponent;
    }

    private void SetNode(in LuaValue key, in LuaValue value)
    {
        if (weak != null)
        {
            weak.Set(key, value);
            return;
        }
        int index = FindNode(key);
        if (index != 0)
        {
            nodes[index - 1].Value = value;
            return;
        }
        if (nodeCount < nodeLimit)
        {
            AddNode(key, value);
            return;
        }
        // The retry goes through Set because the key may now belong to the array part.
        MakeRoomFor(key);
        Set(key, value);
    }

    private void AddNode(in LuaValue key, in LuaValue value)
    {
        // The mask needs a power of two as length. The key must be absent and a node free; the new
        // node becomes the head of its chain.
        ref int first = ref nodes[key.GetHashCode() & (nodes.Length - 1)].First;
        ref Node node = ref nodes[nodeCount++];
        node.Key = key;
        node.Value = value;
        node.Next = first;
        first = nodeCount;
        if (key.Content == LuaValue.NumberMarker)
            node.Key.Number += 0.0; // -0 reads back as 0
    }

    private void MakeRoomFor(in LuaValue newKey)
    {
        // Appending to a full array without nodes needs no count: with 4 slots filled, key 5 leads
        // to 8. With gaps, filled is -1 and never equals the length.
        if (nodeCount == 0 && filled == Slots.Length && WholeKey(newKey) == filled + 1)
        {
            Rebuild((int)BitOperations.RoundUpToPowerOf2((uint)filled + 1), 0);
            return;
        }

        LuaState.Charge(Slots.Length + nodeCount);

        // bins[b] counts the whole-number keys above 2^(b-1), up to 2^b.
        Span<int> bins = stackalloc int[LargestArrayBits + 1];
        bins.Clear();
        int filledSlots = CountSlots(bins);
        int liveNodes = CountNodes(bins, out int wholeKeys);
        if (CountKey(newKey, bins))
            wholeKeys++;
        int arraySize = BestArraySize(bins, filledSlots + wholeKeys, out int inArray);
        // All entries and the new key, less those the array takes. With slots 1 to 4 full, one
        // node "x" and new key 5, the array gets 8 slots and 4 + 1 + 1 - 5 = 1 node remains.
        int nodesNeeded = filledSlots + liveNodes + 1 - inArray;
        int limit = nodesNeeded == 0 ? 0 : (int)BitOperations.RoundUpToPowerOf2((uint)nodesNeeded);

        // Rebuild allocates at least 4 nodes, so a limit of 1 can rise to 2 or 4 in place. Dead
        // nodes force a rebuild, which drops them.
        bool fitsAsItIs = arraySize == Slots.Length && liveNodes == nodeCount && limit <= nodes.Length;
        if (fitsAsItIs && nodes != NoNodes)
            nodeLimit = limit;
        else
            Rebuild(arraySize, limit);
    }

    private void Rebuild(int arraySize, int limit)
    {
        // Comes before any field changes, so an exception here leaves the table as it was.
        LuaState.Reserve((long)arraySize * Unsafe.SizeOf<LuaValue>() + (long)limit * Unsafe.SizeOf<Node>());
        var oldSlots = Slots;
        var oldNodes = nodes;
        int oldCount = nodeCount;
        if (arraySize != oldSlots.Length)
        {
            Slots = new LuaValue[arraySize];
            oldSlots.AsSpan(0, Math.Min(arraySize, oldSlots.Length)).CopyTo(Slots);
        }
        nodeLimit = limit;
        nodeCount = 0;
        nodes = limit == 0 ? NoNodes : new Node[Math.Max(limit, 4)];
        // Runs only when the array shrinks: slot i holds key i + 1, which becomes a node.
        for (int i = arraySize; i < oldSlots.Length; i++)
        {
            if (oldSlots[i].Content != null)
                AddNode(new LuaValue(i + 1.0), oldSlots[i]);
        }
        // The old count stays valid if the new array covers it and no node moves into a slot.
        bool keepsFilled = filled >= 0 && filled <= arraySize;
        for (int i = 0; i < oldCount; i++)
        {
            ref Node node = ref oldNodes[i];
            if (node.Value.Content == null)
                continue;
            int whole = WholeKey(node.Key);
            if (whole == 0 || whole > arraySize)
            {
                AddNode(node.Key, node.Value);
                continue;
            }
            Slots[whole - 1] = node.Value;
            keepsFilled = false;
        }
        if (!keepsFilled)
            filled = CountFilled();
    }

    private int CountFilled()
    {
        int count = 0;
        while (count < Slots.Length && Slots[count].Content != null)
            count++;
        // A value behind the first gap gives -1; value, value, empty gives 2.
        for (int i = count; i < Slots.Length; i++)
        {
            if (Slots[i].Content != null)
                return -1;
        }
        return count;
    }

    private int CountSlots(Span<int> bins)
    {
        int total = 0;
        int index = 0;
        for (int bin = 0; index < Slots.Length; bin++)
        {
            int end = (int)Math.Min(Slots.Length, 1L << bin);
            for (; index < end; index++)
            {
                if (Slots[index].Content == null)
                    continue;
                bins[bin]++;
                total++;
            }
        }
        return total;
    }

    private int CountNodes(Span<int> bins, out int wholeKeys)
    {
        int live = 0;
        wholeKeys = 0;
        for (int i = 0; i < nodeCount; i++)
        {
            if (nodes[i].Value.Content == null)
                continue;
            live++;
            if (CountKey(nodes[i].Key, bins))
                wholeKeys++;
        }
        return live;
    }

    private static bool CountKey(in LuaValue key, Span<int> bins)
    {
        int whole = WholeKey(key);
        if (whole == 0)
            return false;
        // Subtracting 1 keeps a power of two in the lower bin: key 4 goes to bin 2, key 5 to bin
        // 3.
        bins[32 - BitOperations.LeadingZeroCount((uint)whole - 1)]++;
        return true;
    }

    /// <summary>The largest power of two of which more than half the slots would be used.</summary>
    private static int BestArraySize(ReadOnlySpan<int> bins, int wholeKeys, out int inArray)
    {
        int best = 0;
        int sum = 0;
        inArray = 0;
        // Stops once half the size reaches the number of keys, as no larger array could be more
        // than half full. Keys 1, 2, 3 and 10 give size 4 with three inside.
        for (int bin = 0; bin < bins.Length && (1 << bin) / 2 < wholeKeys; bin++)
        {
            sum += bins[bin];
            if (bins[bin] > 0 && sum > (1 << bin) / 2)
            {
                best = 1 << bin;
                inArray = sum;
            }
        }
        return best;
    }

    /// <summary>The key as a place in an array, counted from 1; 0 if it can't be one.</summary>
    private static int WholeKey(in LuaValue key)
    {
        // The range test also rejects NaN and keeps the cast below from overflowing; 2.5 is cast
        // to 2, differs and gives 0.
        if (key.Content != LuaValue.NumberMarker || key.Number is not (>= 1 and <= 1 << LargestArrayBits))
            return 0;
        int whole = (int)key.Number;
        return whole == key.Number ? whole : 0;
    }
}
