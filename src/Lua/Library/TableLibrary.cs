/*
 * Provides the global table named table, whose functions work on the items from 1 to the table's
 * Length. Insert and Remove shift items in place with MoveItems, whereas Sort works on a copy in
 * an array and writes it back at the end. ForEach, ForEachItem and Sort can call script functions,
 * which may raise errors in the middle. Loops and shifts that run without script code are mostly
 * charged to the state according to the number of items.
 */
using System.Runtime.CompilerServices;

namespace Lua;

internal static class TableLibrary
{
    public static void Open(LuaState state) =>
        state.AddLibrary(
            "table",
            ("concat", Concat),
            ("foreach", ForEach),
            ("foreachi", ForEachItem),
            ("getn", call => call.Return(call.Table(0).Length)),
            ("insert", Insert),
            ("maxn", LargestKey),
            ("remove", Remove),
            ("sort", Sort)
        );

    private static int Insert(LuaCall call)
    {
        var table = call.Table(0);
        int end = table.Length + 1;
        // Two arguments mean table and value, so the value is appended and nothing moves.
        if (call.Count == 2)
        {
            table.SetInteger(end, call[1]);
            return call.Return();
        }
        if (call.Count != 3)
            throw new LuaException("wrong number of arguments to 'insert'");
        int place = call.Integer(1);
        // Subtracted as a long, since a very low place would overflow an int. A place beyond the
        // end moves nothing and costs nothing.
        call.State.Spend(Math.Max(0, (long)end - place));
        if (place < end)
        {
            table.SetInteger(end, table.GetInteger(end - 1)); // Grows the table, so that the rest moves at once.
            // The last item has already been copied up. With 4 items and place 2, end is 5: item 4
            // went to 5, and now 2 and 3 move to 3 and 4, which frees 2.
            table.MoveItems(place, place + 1, end - 1 - place);
        }
        table.SetInteger(place, call[2]);
        return call.Return();
    }

    private static int Remove(LuaCall call)
    {
        var table = call.Table(0);
        int end = table.Length;
        int place = call.Integer(1, end);
        // Also covers the empty table, where the default place is 0. The table stays as it is.
        if (place < 1 || place > end)
            return call.Return();
        LuaValue removed = table.GetInteger(place);
        call.State.Spend(end - place);
        table.MoveItems(place + 1, place, end - place);
        // After the shift the last item exists twice, so its old place is cleared. Removing 2 of 4
        // moves 3 and 4 down and empties 4.
        table.SetInteger(end, default);
        return call.Return(removed);
    }

    private static int Concat(LuaCall call)
    {
        var table = call.Table(0);
        string separator = call.IsAbsentOrNil(1) ? "" : call.String(1).Bytes;
        int first = call.Integer(2, 1);
        int last = call.IsAbsentOrNil(3) ? table.Length : call.Integer(3);
        var result = new TextBuilder(call.State);
        for (int i = first; i <= last; i++)
        {
            LuaValue item = table.GetInteger(i);
            if (!item.TryGetString(out var text))
                throw new LuaException($"invalid value ({item.KindName}) at index {i} in table for 'concat'");
            result.Append(text.Bytes);
            // Leaves before another separator is added, and before i++ could overflow if last is
            // the largest int.
            if (i == last)
                break;
            result.Append(separator);
        }
        return call.Return(result.Finish());
    }

    private static int LargestKey(LuaCall call)
    {
        // Starting at 0 makes 0 the answer if there is no positive number among the keys. Keys
        // with fractions count as well.
        double largest = 0;
        foreach (var (key, _) in call.Table(0).Entries)
        {
            call.State.Spend(1);
            if (key.IsNumber && key.Number > largest)
                largest = key.Number;
        }
        return call.Return(largest);
    }

    private static int ForEach(LuaCall call)
    {
        var table = call.Table(0);
        var action = call.Function(1);
        foreach (var (key, value) in table.Entries)
        {
            LuaValue result = call.State.Call(action, key, value);
            // Any result but nil ends the loop and is returned, even false.
            if (!result.IsNil)
                return call.Return(result);
        }
        return call.Return();
    }

    private static int ForEachItem(LuaCall call)
    {
        var table = call.Table(0);
        var action = call.Function(1);
        // The length is read once, so items that the function appends are not visited, but each
        // value is read only when its turn comes.
        int count = table.Length;
        for (int i = 1; i <= count; i++)
        {
            LuaValue result = call.State.Call(action, i, table.GetInteger(i));
            if (!result.IsNil)
                return call.Return(result);
        }
        return call.Return();
    }

    private static int Sort(LuaCall call)
    {
        var table = call.Table(0);
        var order = call.IsAbsentOrNil(1) ? null : call.Function(1);
        // Accounts for the array before it is allocated; the long keeps the size in bytes from
        // overflowing an int.
        LuaState.Reserve((long)table.Length * Unsafe.SizeOf<LuaValue>());
        // The order function may read or change the table, and the copy keeps that from disturbing
        // the sort. Writing back then overwrites what it stored at these places.
        var items = new LuaValue[table.Length];
        for (int i = 0; i < items.Length; i++)
            items[i] = table.GetInteger(i + 1);
        call.State.Spend(items.Length);
        try
        {
            new Sorter(call.Thread, items, order).Sort(0, items.Length - 1);
        }
        finally
        {
            // An error on the way leaves the table half sorted, with all its items.
            for (int i = 0; i < items.Length; i++)
                table.SetInteger(i + 1, items[i]);
        }
        return call.Return();
    }

    /// <summary>
    /// The quicksort of Lua 5.1, step by step: every client gets the same order for items that compare as equal, and it
    /// is the order that scripts were written against.
    /// </summary>
    private readonly struct Sorter(LuaThread thread, LuaValue[] items, LuaFunction? order)
    {
        /// <summary>
        /// Sorts the items from low to high, both inclusive and counted from 0. An empty table
        /// arrives as 0 and -1 and ends at once.
        /// </summary>
        public void Sort(int low, int high)
        {
            while (low < high)
            {
                if (IsLess(high, low))
                    Swap(low, high);
                if (high - low == 1)
                    return;
                int middle = (low + high + 2) / 2 - 1; // as if counted from 1
                // Together with the first comparison this puts low, middle and high in order, so
                // two or three items are finished here. Partition needs the same order, since both
                // ends act as stops for its scans.
                if (IsLess(middle, low))
                    Swap(middle, low);
                else if (IsLess(high, middle))
                    Swap(middle, high);
                if (high - low == 2)
                    return;

                // Charged for each partition, so the total follows the real work, including
                // unlucky splits.
                thread.State.Spend(high - low);
                int pivot = Partition(low, high, middle);
                // Recursion for the smaller part only, which limits the depth; the loop continues with the larger one.
                if (pivot - low < high - pivot)
                {
                    Sort(low, pivot - 1);
                    low = pivot + 1;
                }
                else
                {
                    Sort(pivot + 1, high);
                    high = pivot - 1;
                }
            }
        }

        /// <summary>
        /// Splits four or more items around the middle one and returns its final index: nothing
        /// before it is greater, nothing after it less. The items 3 1 4 2 5 have pivot 4, which is
        /// parked at index 3 in exchange for 2; the left scan stops there, the right one at 2, and
        /// 3 is returned.
        /// </summary>
        private int Partition(int low, int high, int middle)
        {
            LuaValue pivot = items[middle];
            Swap(middle, high - 1);
            int left = low;
            int right = high - 1;
            while (true)
            {
                // The comparison is strict, so both scans stop at items equal to the pivot and
                // swap them. Allowing equals here would change the resulting order and remove the
                // stops at the ends.
                while (IsLess(Item(++left), pivot))
                {
                    // With a consistent order the parked pivot at high - 1 stops this scan at the
                    // latest. Getting past high proves that the order function contradicts itself.
                    if (left > high)
                        throw InvalidOrder();
                }
                while (IsLess(pivot, Item(--right)))
                {
                    // In the same way, the item at low, which is not greater than the pivot,
                    // should have stopped this scan.
                    if (right < low)
                        throw InvalidOrder();
                }
                if (right < left)
                    break;
                Swap(left, right);
            }
            // Item left is not less than the pivot, so it may go to high - 1 while the pivot takes
            // its final place.
            Swap(high - 1, left);
            return left;
        }

        private static LuaException InvalidOrder() => new("invalid order function for sorting");

        /// <summary>An item, or nil out of range: an inconsistent order function can lead beyond the ends.</summary>
        private LuaValue Item(int index) => (uint)index < (uint)items.Length ? items[index] : default;

        private bool IsLess(int a, int b) => IsLess(items[a], items[b]);

        /// <summary>
        /// Without an order function the thread's own comparison decides. Otherwise script code
        /// runs here and can raise an error, which is why the caller writes the items back in a
        /// finally block.
        /// </summary>
        private bool IsLess(in LuaValue a, in LuaValue b) =>
            order == null ? thread.IsLess(a, b) : thread.State.Call(order, a, b).IsTruthy;

        private void Swap(int a, int b) => (items[a], items[b]) = (items[b], items[a]);
    }
}
