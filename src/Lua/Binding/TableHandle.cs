namespace Lua;

/// <summary>
/// A script's table in the hands of C#. Handles of the same table are equal.
/// </summary>
public sealed class TableHandle : IEquatable<TableHandle>
{
    private readonly Binder binder;

    internal TableHandle(Binder binder, LuaTable table)
    {
        this.binder = binder;
        Table = table;
    }

    /// <summary>The table itself, for access without metatables.</summary>
    public LuaTable Table { get; }

    /// <summary>What the script operator <c>#</c> gives.</summary>
    public int Length => Table.Length;

    /// <summary>A field as a script sees it, metatables included; see <see cref="Binder.ToObject"/>.</summary>
    public object? this[string key]
    {
        get => binder.ToObject(Get(key));
        set => Set(key, binder.ToScript(value));
    }

    /// <summary>An element of the array part, counted from 1 and read without the metatable.</summary>
    public object? this[int index]
    {
        get => binder.ToObject(Table[index]);
        set => Table[index] = binder.ToScript(value);
    }

    /// <summary>Like the indexer, but without boxing the value.</summary>
    public LuaValue Get(LuaValue key) => binder.State.Index(Table, key);

    /// <summary>A field that must be of the given type, or convertible to it; nil is that type's default.</summary>
    public T? Get<T>(string key) => Border.Read<T>(binder, Get(key), $"value of '{key}'");

    public void Set(LuaValue key, LuaValue value) => binder.State.SetIndex(Table, key, value);

    /// <summary>All keys and values in the order in which scripts walk them.</summary>
    public IEnumerable<KeyValuePair<object, object>> Entries =>
        Table.Entries.Select(entry => KeyValuePair.Create(binder.ToObject(entry.Key)!, binder.ToObject(entry.Value)!));

    public bool Equals(TableHandle? other) => other?.Table == Table;

    public override bool Equals(object? other) => Equals(other as TableHandle);

    public override int GetHashCode() => Table.GetHashCode();

    public static bool operator ==(TableHandle? a, TableHandle? b) => a?.Table == b?.Table;

    public static bool operator !=(TableHandle? a, TableHandle? b) => !(a == b);
}
