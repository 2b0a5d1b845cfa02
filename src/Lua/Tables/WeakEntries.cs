/*
 * Keeps a weak table's entries in an ordinary inner table, where a weakly held object is replaced
 * by its stand. Once `BecomeWeak` has moved a table's entries here, lookups that miss in its
 * emptied own parts, walks and key positions are answered from this store. Reads unwrap stands
 * again and treat an entry whose object was collected as absent, until a sweep drops it.
 */
using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>
/// The entries of a weak table, whose keys or values may be garbage-collected. Strings, numbers and booleans always
/// stay.
/// </summary>
internal sealed class WeakEntries(bool weakKeys, bool weakValues)
{
    private const int StepsPerStore = 500;

    /// <summary>Holds a weak reference to an object. There is one per object, shared by all weak tables.</summary>
    private sealed class Stand(object target)
    {
        public readonly WeakReference<object> Target = new(target);
    }

    /// <summary>
    /// One stand per object lets a wrapped key be found by reference, as a stand has no equality of
    /// its own.
    /// </summary>
    private static readonly ConditionalWeakTable<object, Stand> Stands = new();

    /// <summary>Keys and values; weakly held objects are replaced by their <see cref="Stand"/>.</summary>
    public LuaTable Entries { get; private set; } = new();

    private LuaValue found;
    private int storesUntilSweep = 32;

    /// <summary>
    /// The result refers to `found`, so the next call overwrites it; copy the value first.
    /// </summary>
    public ref readonly LuaValue Get(scoped in LuaValue key)
    {
        found = default;
        if (TryUnwrap(Entries.Get(Wrap(key, weakKeys)), out var value))
            found = value;
        return ref found;
    }

    public void Set(in LuaValue key, in LuaValue value)
    {
        LuaState.Charge(StepsPerStore);
        // Storing nil doesn't count down, so removing entries during a walk can't start a sweep,
        // which would shift positions.
        if (value.Content != null && --storesUntilSweep == 0)
            Sweep();
        Entries.Set(Wrap(key, weakKeys), Wrap(value, weakValues));
    }

    public bool Next(ref int position, ref LuaValue key, ref LuaValue value)
    {
        while (Entries.Next(ref position, ref key, ref value))
        {
            if (TryUnwrap(key, out key) && TryUnwrap(value, out value))
                return true;
        }
        return false;
    }

    public int PositionAfter(in LuaValue key) => Entries.PositionAfter(Wrap(key, weakKeys));

    private void Sweep()
    {
        var kept = new LuaTable();
        int count = 0;
        foreach (var (key, value) in Entries.Entries)
        {
            if (!TryUnwrap(key, out _) || !TryUnwrap(value, out _))
                continue;
            kept.Set(key, value);
            count++;
        }
        Entries = kept;
        // Waiting for as many stores as entries were kept spreads the cost: after keeping 100, the
        // 100th non-nil store sweeps again.
        storesUntilSweep = Math.Max(32, count);
    }

    /// <summary>
    /// Content of type `string` is the marker of a number or boolean, so it stays unwrapped like
    /// nil.
    /// </summary>
    private static LuaValue Wrap(in LuaValue value, bool weak) =>
        weak && value.Content is not (null or LuaString or string)
            ? LuaValue.FromObject(Stands.GetValue(value.Content, target => new Stand(target)))
            : value;

    private static bool TryUnwrap(in LuaValue stored, out LuaValue value)
    {
        value = stored;
        if (stored.Content is not Stand stand)
            return true;
        bool lives = stand.Target.TryGetTarget(out object? target);
        value = LuaValue.FromObject(target);
        return lives;
    }
}

public sealed partial class LuaTable
{
    private void BecomeWeak(bool keys, bool values)
    {
        if (!keys && !values)
            return;
        var entries = new WeakEntries(keys, values);
        foreach (var (key, value) in Entries)
            entries.Set(key, value);
        Slots = [];
        filled = 0;
        nodes = NoNodes;
        nodeCount = nodeLimit = 0;
        // Set last, because the loop above must still walk the old entries.
        weak = entries;
    }
}
