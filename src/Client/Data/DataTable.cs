using System.Reflection;
using Engine;
using Lua;

/// <summary>The records of one kind that the scripts handed over.</summary>
public abstract class DataTable
{
    private static readonly List<DataTable> all = [];

    static DataTable() => World.Changed += ClearAll;

    protected DataTable() => all.Add(this);

    /// <summary>The tables of all managers that are in use.</summary>
    public static IReadOnlyList<DataTable> All => all;

    public abstract Type RecordType { get; }

    /// <summary>The records, in the order in which they came.</summary>
    public abstract IReadOnlyCollection<object> Records { get; }

    public abstract void Clear();

    /// <summary>Empties the tables of all managers, for a game that begins anew in the same process.</summary>
    public static void ClearAll() => all.ForEach(static table => table.Clear());

    /// <summary>A record for each row of a script's array. An error says which row can't be read.</summary>
    public static IEnumerable<T> Read<T>(TableHandle rows)
        where T : IDataRow, new()
    {
        int number = 0;
        foreach (object? row in rows.GetArrayEnumerator<object?>())
        {
            number++;
            yield return Read<T>(row, number);
        }
    }

    private static T Read<T>(object? row, int number)
        where T : IDataRow, new()
    {
        var record = new T();
        try
        {
            record.From(row as TableHandle ?? throw new FormatException("isn't a table"));
        }
        catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException)
        {
            throw new LuaException($"{typeof(T).Name}, row {number}: {error.Message}", error);
        }
        return record;
    }
}

/// <summary>
/// Records by key. The first record of a key stays, even if another script's table brings one with the same key; none
/// is removed while the game runs.
/// </summary>
/// <param name="keyOf">The key of a record.</param>
/// <param name="duplicate">What the log says about a record whose key is taken.</param>
public sealed class DataTable<TKey, TRecord>(Func<TRecord, TKey> keyOf, Func<TRecord, string> duplicate) : DataTable
    where TKey : notnull
    where TRecord : class, IDataRow, new()
{
    private readonly Dictionary<TKey, TRecord> records = [];

    public override Type RecordType => typeof(TRecord);

    public override IReadOnlyCollection<object> Records => records.Values;

    /// <summary>Adds the rows of a script's array. When one can't be read, those before it stay.</summary>
    /// <param name="complete">Fills in the values that a row doesn't hold itself.</param>
    public void Load(TableHandle rows, Action<TRecord>? complete = null)
    {
        HashSet<string> columns = CommonExtern.AskedKeys = [];
        try
        {
            foreach (TRecord record in Read<TRecord>(rows))
            {
                complete?.Invoke(record);
                if (!records.TryAdd(keyOf(record), record))
                    Log.Warning(duplicate(record));
            }
        }
        finally
        {
            CommonExtern.AskedKeys = null;
        }
        ReportOtherColumns(rows, columns);
        if (Const.DebugBuild)
            ReportUnreadColumns(rows);
    }

    public TRecord? Find(TKey key) => records.GetValueOrDefault(key);

    public override void Clear() => records.Clear();

    /// <summary>Logs columns that no record reads: they are most likely misspelt, or belong to another table.</summary>
    private static void ReportOtherColumns(TableHandle rows, HashSet<string> columns)
    {
        int number = 0;
        foreach (TableHandle row in rows.GetArrayEnumerator<TableHandle>())
        {
            number++;
            foreach (string column in row.Entries.Select(static cell => cell.Key).OfType<string>())
            {
                if (columns.Add(column))
                    Log.Warning($"{typeof(TRecord).Name}, row {number}: there is no column \"{column}\"");
            }
        }
    }

    private static void ReportUnreadColumns(TableHandle rows)
    {
        foreach (
            MemberInfo member in typeof(TRecord).GetMembers().Where(static m => m.IsDefined(typeof(UnreadAttribute)))
        )
        {
            int row = rows.GetArrayEnumerator<TableHandle>()
                .TakeWhile(row => row[member.Name] is null or TableHandle { Length: 0 })
                .Count();
            if (row < rows.Length)
                Log.Warning($"{typeof(TRecord).Name}, row {row + 1}: nothing reads the column \"{member.Name}\"");
        }
    }
}
