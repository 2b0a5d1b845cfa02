using System.Reflection;
using Engine;
using KvPackSystem;
using Lua;

/// <summary>The records of one kind that the scripts handed over.</summary>
public abstract class DataTable
{
    private static readonly List<DataTable> all = [];

    /// <summary>Those of the row that is being read; null while none is.</summary>
    private static List<string>? faults;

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

    /// <summary>Warns a table's author. While a row is being read, the log names it as well.</summary>
    internal static void Warn(string fault)
    {
        if (faults != null)
            faults.Add(fault);
        else
            Log.Warning(fault);
    }

    /// <summary>A record for each row of a script's array. An error says which row can't be read.</summary>
    /// <param name="keyOf">The key of a record, for the error.</param>
    /// <param name="complete">Fills in the values that a row doesn't hold itself.</param>
    public static IEnumerable<T> Read<T>(TableHandle rows, Func<T, object>? keyOf = null, Action<T>? complete = null)
        where T : IDataRow, new()
    {
        int number = 0;
        foreach (object? row in rows.GetArrayEnumerator<object?>())
        {
            var record = new T();
            number++;
            List<string>? outer = faults; // A row may hold rows of its own.
            List<string> found = faults = [];
            try
            {
                record.From(row as TableHandle ?? throw new FormatException("isn't a table"));
                complete?.Invoke(record);
            }
            catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException)
            {
                throw new LuaException($"{Locate(rows, number, record, keyOf)}: {error.Message}", error);
            }
            finally
            {
                faults = outer;
            }
            foreach (string fault in found)
                Log.Warning($"{Locate(rows, number, record, keyOf)}: {fault}");
            yield return record;
        }
    }

    /// <summary>
    /// Where authors find a row: the script's file and the row's key, since scripts may generate rows. A table without a
    /// file goes by the type of its records, a row without a key by its number.
    /// </summary>
    protected static string Locate<T>(TableHandle rows, int number, T record, Func<T, object>? keyOf)
        where T : IDataRow, new()
    {
        object? key = keyOf?.Invoke(record);
        bool isKnown = key is not (null or T) && !key.Equals(keyOf!(new T()));
        string place = isKnown ? $" [{key!.ToString()!.Trim('(', ')')}]" : $", row {number}";
        return Locate<T>(rows) + place;
    }

    internal static string Locate<T>(TableHandle rows) => LuaManager.Instance?.FindFile(rows) ?? typeof(T).Name;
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
    private readonly HashSet<TKey> missed = [];

    /// <summary>The file with the latest rows.</summary>
    private string place = "";

    /// <summary>Ends a message about a missing row with the file in which it should be.</summary>
    internal string Place => place == "" ? "" : $" in {place}";

    public override Type RecordType => typeof(TRecord);

    public override IReadOnlyCollection<object> Records => records.Values;

    /// <summary>Adds the rows of a script's array. When one can't be read, those before it stay.</summary>
    /// <param name="complete">Fills in the values that a row doesn't hold itself.</param>
    public void Load(TableHandle rows, Action<TRecord>? complete = null)
    {
        HashSet<string> columns = CommonExtern.AskedKeys = [];
        List<TRecord> read = [];
        try
        {
            foreach (TRecord record in Read<TRecord>(rows, KeyOf, Complete))
            {
                read.Add(record);
                records.TryAdd(keyOf(record), record);
            }
        }
        finally
        {
            CommonExtern.AskedKeys = null;
        }
        place = Locate<TRecord>(rows);
        ReportOtherColumns(rows, columns, read);
        if (Const.DebugBuild)
            ReportUnreadColumns(rows, read);

        void Complete(TRecord record)
        {
            complete?.Invoke(record);
            if (records.ContainsKey(keyOf(record)))
                Warn(duplicate(record));
        }
    }

    public TRecord? Find(TKey key) => records.GetValueOrDefault(key);

    /// <summary>
    /// Warns the author of whatever names a row that isn't here. A table that is still empty may be filled later.
    /// </summary>
    public void Expect(TKey key)
    {
        if (records.Count > 0 && !records.ContainsKey(key))
            Warn($"{place} has no row [{key.ToString()!.Trim('(', ')')}]");
    }

    /// <summary>Logs once what a fight finds wrong with a row, or that it isn't here.</summary>
    internal void ReportMissing(TKey key, string fault)
    {
        if (missed.Add(key))
            Log.Warning(fault + Place);
    }

    public override void Clear()
    {
        records.Clear();
        missed.Clear();
        place = "";
    }

    private object KeyOf(TRecord record) => keyOf(record);

    /// <summary>Logs columns that no record reads: they are most likely misspelt, or belong to another table.</summary>
    private void ReportOtherColumns(TableHandle rows, HashSet<string> columns, List<TRecord> read)
    {
        int number = 0;
        foreach (TableHandle row in rows.GetArrayEnumerator<TableHandle>())
        {
            number++;
            foreach (string column in row.Entries.Select(static cell => cell.Key).OfType<string>())
            {
                if (columns.Add(column))
                    Log.Warning($"{Locate(rows, number, read[number - 1], KeyOf)}: there is no column \"{column}\"");
            }
        }
    }

    private void ReportUnreadColumns(TableHandle rows, List<TRecord> read)
    {
        foreach (
            MemberInfo member in typeof(TRecord).GetMembers().Where(static m => m.IsDefined(typeof(UnreadAttribute)))
        )
        {
            int row = rows.GetArrayEnumerator<TableHandle>()
                .TakeWhile(row => row[member.Name] is null or TableHandle { Length: 0 })
                .Count();
            if (row < rows.Length)
                Log.Warning($"{Locate(rows, row + 1, read[row], KeyOf)}: nothing reads the column \"{member.Name}\"");
        }
    }
}
